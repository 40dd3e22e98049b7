import type { ReactNode } from 'react';
import { useImperativeHandle } from 'react';
import { MouseAwareView } from '../../../ui/kit/input/MouseAwareView';
import { SwimlaneItemType } from '../data/Swimlane';
import { MediaTile } from './MediaTile';
import { swimlaneDefaultItemSize, swimlaneVerticalItemSize } from './swimlaneDimensions';
import { PlaceholderTile } from './Tile';
import type { SlotTileProps } from './tileProps';
import { withOnMountCallback } from './withOnMountCallback';

type SlotProps = Omit<SlotTileProps, 'media' | 'onPress'> & { readonly onPress?: () => void };

const Container = withOnMountCallback(MouseAwareView);

/** A tile for a row that lays out its items itself, and draws the focus frame over them. */
export function SlotTile({ media, onPress, swimlaneItemType = SwimlaneItemType.Default, ...slot }: SlotTileProps) {
  return (
    <Slot {...slot} swimlaneItemType={swimlaneItemType} onPress={() => onPress?.(media)}>
      <MediaTile index={0} itemType={swimlaneItemType} media={media} isOnNow={false} />
    </Slot>
  );
}

/** Holds the place of a tile that is loading. */
export function EmptySlotTile({ swimlaneItemType = SwimlaneItemType.Default, ...slot }: SlotProps) {
  return (
    <Slot testID="tile_empty" {...slot} swimlaneItemType={swimlaneItemType}>
      <PlaceholderTile index={0} itemType={swimlaneItemType} />
    </Slot>
  );
}

function Slot({ ref, onPress, children, ...props }: SlotProps & { readonly children: ReactNode }) {
  useImperativeHandle(ref, () => ({ onPress: () => onPress?.() }), [onPress]);
  const isVertical = props.swimlaneItemType === SwimlaneItemType.Vertical;
  return (
    <Container
      testID={props.testID}
      style={isVertical ? swimlaneVerticalItemSize : swimlaneDefaultItemSize}
      aria-selected={props.staticallyFocused}
      onMount={props.onMount}
      onHoverChange={props.onHoverStateChanged}
      onClick={onPress}
    >
      {children}
    </Container>
  );
}
