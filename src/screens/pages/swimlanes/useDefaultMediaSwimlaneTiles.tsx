import type { ComponentType, ReactElement, Ref } from 'react';
import { useCallback, useMemo } from 'react';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import type { MediaObject } from '../../../model/media/MediaObject';
import { getMediaName } from '../../../model/media/mediaDescription';
import { ContentLocation } from '../../../playback/playerEvents';
import { EmptySlotTile, SlotTile } from '../../browse/tiles/SlotTile';
import type { TileConfig, TileHandle } from '../../browse/tiles/tileProps';
import type { SwimlaneTileProps } from './WithMediaSwimlaneTileProps';
import { WithMediaSwimlaneTileProps } from './WithMediaSwimlaneTileProps';

export interface MediaSwimlaneTileOptions
  extends TileConfig,
    Pick<
      SwimlaneTileProps,
      'contentLocation' | 'contextOverlayEnabled' | 'tileType' | 'swimlaneItemType' | 'onPress' | 'onHoverStateChanged'
    > {
  readonly TileComponent?: ComponentType<SwimlaneTileProps>;
  readonly createTileConfig?: (data: MediaObject) => TileConfig | undefined;
}

export type TileFocusHandler = (
  elementIndex: number,
  row: number,
  item: MediaObject | undefined,
  hasHeaderActions: boolean,
) => void;

const DefaultTile = WithMediaSwimlaneTileProps(SlotTile);

/** How a row of media draws an item, and what stands in while it is loading. */
export function useDefaultMediaSwimlaneTiles(
  {
    TileComponent = DefaultTile,
    createTileConfig,
    contentLocation,
    contextOverlayEnabled,
    tileType,
    showEpisodeTitle,
    swimlaneItemType,
    onPress,
    onHoverStateChanged,
  }: MediaSwimlaneTileOptions = { contentLocation: ContentLocation.Other },
) {
  const defaultConfig = useMemo(() => ({ showEpisodeTitle }), [showEpisodeTitle]);

  const createTile = useCallback(
    (item: SwimlaneTileProps, handlers?: { readonly refHandler?: Ref<TileHandle> }) =>
      (focused: boolean): ReactElement => (
        <TileComponent
          ref={handlers?.refHandler}
          onHoverStateChanged={onHoverStateChanged}
          contextOverlayEnabled={contextOverlayEnabled}
          {...item}
          onPress={onPress}
          focused={focused}
          contentLocation={contentLocation}
          testID={`tile_${humanCaseToSnakeCase(getMediaName(item.data))}`}
          tileType={tileType}
          config={createTileConfig?.(item.data) ?? defaultConfig}
          swimlaneItemType={swimlaneItemType}
        />
      ),
    [
      TileComponent,
      createTileConfig,
      contentLocation,
      contextOverlayEnabled,
      tileType,
      defaultConfig,
      swimlaneItemType,
      onPress,
      onHoverStateChanged,
    ],
  );

  const placeholderComponent = useCallback(
    (row: number, focused?: boolean, _animatedTileProps?: unknown, onTileFocus?: TileFocusHandler): ReactElement => {
      if (focused) onTileFocus?.(0, row, undefined, false);
      return <EmptySlotTile staticallyFocused={focused} swimlaneItemType={swimlaneItemType} />;
    },
    [swimlaneItemType],
  );

  return { createTile, placeholderComponent };
}
