import type { ReactNode } from 'react';
import { useCallback, useMemo, useState } from 'react';
import { ComponentType } from '../../cms/componentTypes';
import type { Component } from '../../cms/Page';
import { isChannel } from '../../model/media/guards';
import { isBigScreen, isMobile, isPhone } from '../../platform/flags';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyMemo } from '../../ui/foundation/hooks/useLazyMemo';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { Grid } from '../../ui/kit/rows/Grid';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { Collection } from '../browse/collection/Collection';
import { gridSpacing } from '../browse/collection/gridSpacing';
import { getContentLocation } from '../browse/data/Swimlane';
import { getMediaFromItemData } from '../pages/banners/bannerItem';
import { isComponentDataSourceMenuBased } from '../pages/stack/componentPredicates';
import { PageContent } from '../pages/stack/PageContent';
import { PageStack } from '../pages/stack/PageStack';
import { RowKind } from '../pages/stack/RowKind';
import { getRowKind, isMediaSwimlane } from '../pages/stack/rowKinds';
import type { StackHandlers } from '../pages/stack/useStackedRows';
import { useStackedRows } from '../pages/stack/useStackedRows';
import { LaterTilePreview } from '../player/preview/laterTilePreview';
import type { GridQuery, QueryParametersProps } from './QueryParameters';
import { pickersHeight, useGridPickers } from './useGridPickers';

const QueryParameters = zorvanLazy<QueryParametersProps>(
  async () => (await import('./QueryParameters')).QueryParameters,
  isBigScreen && <div style={{ flex: 'none', height: pickersHeight }} />,
);

const NO_QUERY: GridQuery = {};

interface MediaGridProps extends StackHandlers {
  /** Scrolls along above the items of a touch screen. */
  readonly header?: ReactNode;
  /** Shows all media that it has, whatever the limit of its row. */
  readonly component: Component;
  /** What lies above the grid on a big screen. */
  readonly top: number;
  /** The viewer can choose the order, and which titles to see. */
  readonly hasQueryParameters?: boolean;
}

export function MediaGrid({ component, header, top, hasQueryParameters = false, onMediaPress }: MediaGridProps) {
  const { width, height } = useScreenInfo().size;
  const [query, setQuery] = useState(NO_QUERY);
  const stack = useLazyMemo(() => createGridStack(component, query), [component, query]);
  const press: typeof onMediaPress = useFunction((media, list) =>
    // The whole list of a phone has rows in place of tiles, and those of channels show the picture at once.
    onMediaPress(media, isPhone && isChannel(media) ? { ...list, isPlayedDirectly: true } : list),
  );
  const page = useStackedRows(stack, { onMediaPress: press });
  const [row] = page.rows;
  const id = row?.id;
  const onItemsNeeded = useCallback((count: number) => id && stack.needItems(id, count), [stack, id]);
  const onFocusMove = useCallback(
    (index?: number) => stack.setFocused(index === undefined ? undefined : id, index),
    [stack, id],
  );
  const onHover = useCallback((isHovered: boolean) => stack.setHovered(isHovered ? id : undefined), [stack, id]);
  // A further page makes another record of the row, which draws its items as the former did.
  const look = useLazyMemo(() => row, [id, row?.swimlane.revision, page.hasItems]);

  const media = useMemo(() => (row?.items ?? []).flatMap((item) => getMediaFromItemData(item) ?? []), [row?.items]);
  const pickers = useGridPickers(component, media, hasQueryParameters);
  const hasPickers = pickers.sortOptions.length > 0 || pickers.hasFilter;
  const head = (
    <>
      {header}
      {hasPickers && <QueryParameters {...pickers} query={query} onChange={setQuery} />}
    </>
  );
  const scrolledHead = isMobile ? head : undefined;
  const layout = {
    // In place of the row's title, which the screen has already.
    header: scrolledHead,
    headerHeight: 0,
    itemSize: { width: row?.frameSize.width ?? 0, height: row ? row.height - row.headerHeight : 0 },
    ...gridSpacing,
    rowSpacing: 0,
    width,
    height: height - top,
    hasMore: row?.swimlane.hasMore,
    focusOnAppear: true,
    onItemsNeeded,
    onFocusMove,
    onHover,
  };

  return (
    <>
      {!(scrolledHead && row) && head}
      <PageContent page={page} TilePreview={LaterTilePreview}>
        {row &&
          look &&
          (isMediaSwimlane(look.swimlane) ? (
            <Collection
              items={media}
              isOnNow={look.swimlane.isOnNow}
              showEpisodeTitle={look.swimlane.showEpisodeTitle}
              revision={look.swimlane.revision}
              hide={look.swimlane.hide}
              contentLocation={getContentLocation(look.swimlane)}
              hasMoreActions
              isForBrowsing
              header={scrolledHead}
              hasMore={row.swimlane.hasMore}
              // Whoever has put it in order is still at the pickers.
              focusOnAppear={query === NO_QUERY}
              onPress={look.onPress}
              onItemsNeeded={onItemsNeeded}
              onFocusMove={onFocusMove}
              onHover={onHover}
            />
          ) : (
            <Grid {...look} {...layout} items={row.items} />
          ))}
      </PageContent>
    </>
  );
}

/** To the services a grid is a page of one row, which keeps itself up to date. */
function createGridStack(component: Component, { sorting, filter }: GridQuery): PageStack {
  const { title, settings } = component;
  const row = { ...component, type: getRowType(component) };
  const whole: Component = {
    ...row,
    settings: {
      ...settings,
      sorting: sorting ?? settings?.sorting,
      filter,
      itemsLimit: getRowKind(row) === RowKind.Menu ? settings?.itemsLimit : Infinity,
      orientation: undefined,
    },
  };
  const page = { title, slug: title, type: '', layout: '', componentGroup: [{ title: '', components: [whole] }] };
  return new PageStack({ tag: 'MediaGrid', slug: title, fetchPage: async () => page });
}

/** All media look alike in a grid. */
function getRowType(component: Component): ComponentType {
  if (isComponentDataSourceMenuBased(component)) return ComponentType.SwimlaneMenu;
  return getRowKind(component) === RowKind.Menu ? component.type : ComponentType.Swimlane;
}
