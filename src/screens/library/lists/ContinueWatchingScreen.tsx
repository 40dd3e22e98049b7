import { useMemo, useState } from 'react';
import { compareArrays } from '../../../core/lists';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { t as translate } from '../../../i18n/i18n';
import { useTranslation } from '../../../i18n/useTranslation';
import { SortCatalogueBy } from '../../../model/catalog/sorting';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { ContentLocation } from '../../../playback/playerEvents';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { RemoveCatalogueItemsError } from '../../../services/profile/ContinueWatchingWork';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { profileFeed } from '../../../ui/foundation/mwHooks/profileFeed';
import { useMirror } from '../../../ui/foundation/mwHooks/useMirror';
import { IconType } from '../../../ui/kit/icon/IconType';
import { showToast } from '../../../ui/kit/modal/showToast';
import { mayTakeOffList } from '../mayTakeAway';
import { tellOfRemaining } from './tellOfRemaining';
import { useListDeletion } from './useListDeletion';
import { useListLoading } from './useListLoading';
import { ViewerList } from './ViewerList';
import type { ListOrder } from './viewerLists';
import { sortMedia } from './viewerLists';

const listChanges = profileFeed(ProfileEvent.ContinueWatchingChange);

const ORDER_TYPES = [SortCatalogueBy.LastViewDate, SortCatalogueBy.Title, SortCatalogueBy.ProductionYear];

/** No back office can take a programme off the list. */
const canRemove = (media: MediaObject) => !isEvent(media);

async function remove(items: readonly MediaObject[]): Promise<readonly MediaObject[]> {
  if (!(await mayTakeOffList(items))) return items;
  let remaining: readonly MediaObject[] = [];
  try {
    await mw.customer.getCurrentProfile().removeFromContinueWatchingList(items);
    showToast({ icon: IconType.CheckGreen, message: translate('catalogue.deleteInfo', { count: items.length }) });
  } catch (error) {
    Log.error('ContinueWatching', 'Error removing items:', error);
    remaining = error instanceof RemoveCatalogueItemsError ? error.notRemovedItems : items;
    tellOfRemaining(remaining);
  }
  // The place has gone with it, which other records of the same film don't know.
  const forgotten = mw.configuration.areListsShared ? items.filter((media) => !remaining.includes(media)) : [];
  for (const media of forgotten) mw.catalog.notify(CatalogEvent.BookmarkUpdated, { media, bookmark: 0 });
  return remaining;
}

/** What the viewer has begun and not finished. */
export function ContinueWatchingScreen() {
  const { t } = useTranslation();
  const begun = useMirror(listChanges, () => mw.customer.currentProfile?.continueWatchingList ?? [], {
    areEqual: compareArrays,
  });
  const loading = useListLoading(begun, (profile) => profile.getFullContinueWatchingList());
  const [order, setOrder] = useState<ListOrder>({ type: SortCatalogueBy.LastViewDate, ascending: false });
  const items = useMemo(() => sortMedia(begun, order), [begun, order]);
  const deletion = useListDeletion({ items, canSelect: canRemove, remove });
  return (
    <ViewerList
      testID="screen_catalogue"
      title={t('common.continueWatching')}
      items={items}
      loading={loading}
      emptyNotice={{ icon: IconType.Play, title: t('catalogue.empty'), message: t('catalogue.emptyHint') }}
      contentLocation={ContentLocation.Other}
      orderTypes={ORDER_TYPES}
      order={order}
      changeOrder={setOrder}
      deletion={deletion}
      canDelete={mw.configuration.enabledContinueWatchingManagement}
    />
  );
}
