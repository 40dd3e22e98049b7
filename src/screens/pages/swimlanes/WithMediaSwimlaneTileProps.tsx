import type { ComponentType } from 'react';
import { memo } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { SharedTileProps, SlotTileProps } from '../../browse/tiles/tileProps';

export interface SwimlaneTileProps extends SharedTileProps {
  readonly data: MediaObject;
  readonly index: number;
  readonly focused?: boolean;
  readonly onPress?: (index: number, data: MediaObject, defaultAction?: () => void) => void;
  readonly onHoverStateChanged?: (hovered: boolean, index: number, data: MediaObject) => void;
}

/** Makes a tile an item of a row, whose handlers are told which item is meant. */
export function WithMediaSwimlaneTileProps(Tile: ComponentType<SlotTileProps>): ComponentType<SwimlaneTileProps> {
  function MediaSwimlaneTile({ data, index, focused, onPress, onHoverStateChanged, ...shared }: SwimlaneTileProps) {
    return (
      <Tile
        {...shared}
        media={data}
        staticallyFocused={focused}
        scrollOnFocus={false}
        onHoverStateChanged={(hovered) => onHoverStateChanged?.(hovered, index, data)}
        onPress={onPress && ((_media, defaultAction) => onPress(index, data, defaultAction))}
      />
    );
  }
  // So that a move of the focus draws only the two tiles that it concerns.
  return Object.assign(memo(MediaSwimlaneTile), { displayName: 'MediaSwimlaneTile' });
}
