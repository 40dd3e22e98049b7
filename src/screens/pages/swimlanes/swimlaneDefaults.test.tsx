// @vitest-environment jsdom
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { TitleObject } from '../../../model/media/TitleObject';
import { render, renderHook } from '../../../testing/render';
import { dimensions } from '../../../ui/foundation/dimensions';
import { UIConfigurationContextProvider } from '../../../ui/foundation/UIConfigurationContext';
import { swimlaneHeaderHeight } from '../../browse/tiles/tileDimensions';
import type { SlotTileProps, TileHandle } from '../../browse/tiles/tileProps';
import { useDefaultMediaSwimlaneTiles } from './useDefaultMediaSwimlaneTiles';
import { useDefaultSwimlaneHeight } from './useDefaultSwimlaneInsets';
import { WithMediaSwimlaneTileProps } from './WithMediaSwimlaneTileProps';

const { defaultInsets, spaceBetweenComponents } = dimensions.swimlane;
const film = Object.assign(new TitleObject('film'), { name: 'Long Night' });

it.each([
  { space: 'normal', insets: undefined, around: spaceBetweenComponents.normal },
  { space: 'constructor', insets: undefined, around: spaceBetweenComponents.normal },
  { space: 1, insets: undefined, around: defaultInsets.top },
  { space: 100, insets: { top: 0 }, around: 100 - defaultInsets.top },
])('leaves $around around a row when the space between rows is $space', ({ space, insets, around }) => {
  const { result } = renderHook(() => useDefaultSwimlaneHeight(200, insets), {
    wrapper: ({ children }) => (
      <UIConfigurationContextProvider spaceBetweenComponents={space}>{children}</UIConfigurationContextProvider>
    ),
  });
  expect(result.current).toBe(swimlaneHeaderHeight + 200 + around);
});

it('draws an item with the row’s options, and tells the row which item was pressed or hovered', () => {
  const Tile = vi.fn((_props: SlotTileProps) => null);
  const [onPress, onHoverStateChanged, ownPress, defaultAction] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()];
  const options = {
    TileComponent: WithMediaSwimlaneTileProps(Tile),
    onPress,
    onHoverStateChanged,
    showEpisodeTitle: true,
  };
  const { createTile } = renderHook(() => useDefaultMediaSwimlaneTiles(options)).result.current;
  const refHandler = createRef<TileHandle>();
  render(createTile({ data: film, index: 3, onPress: ownPress }, { refHandler })(true));

  const props = Tile.mock.lastCall?.[0];
  expect(props).toMatchObject({
    ref: refHandler,
    media: film,
    staticallyFocused: true,
    testID: 'tile_long_night',
    contentLocation: undefined,
    config: { showEpisodeTitle: true },
  });
  props?.onPress?.(film, defaultAction);
  props?.onHoverStateChanged?.(true);
  expect([onPress.mock.calls, ownPress.mock.calls]).toEqual([[[3, film, defaultAction]], []]);
  expect(onHoverStateChanged).toHaveBeenCalledWith(true, 3, film);
});

it('without options plays from "other", and reports the focus only for a placeholder that has it', () => {
  const { createTile, placeholderComponent } = renderHook(() => useDefaultMediaSwimlaneTiles()).result.current;
  expect(createTile({ data: film, index: 0 })(false).props).toMatchObject({ contentLocation: 'other' });
  const onTileFocus = vi.fn();
  placeholderComponent(1, false, undefined, onTileFocus);
  const { getByTestId } = render(placeholderComponent(2, true, undefined, onTileFocus));
  expect(getByTestId('tile_empty').getAttribute('aria-selected')).toBe('true');
  expect(onTileFocus.mock.calls).toEqual([[0, 2, undefined, false]]);
});
