import { useMemo, useState } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { t as translate } from '../../../i18n/i18n';
import { useTranslation } from '../../../i18n/useTranslation';
import { SortCatalogueBy } from '../../../model/catalog/sorting';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { ContentLocation } from '../../../playback/playerEvents';
import { RemoveCatalogueItemsError } from '../../../services/profile/ContinueWatchingManager';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ActionRow } from '../../../ui/kit/modal/ActionRow';
import { Notice } from '../../../ui/kit/modal/Notice';
import { showToast } from '../../../ui/kit/modal/showToast';
import { useContinueWatchingList } from './useContinueWatchingList';
import { useListDeletion } from './useListDeletion';
import { ViewerList } from './ViewerList';
import type { ListOrder } from './viewerLists';
import { sortMedia } from './viewerLists';

const styles = createStyles({
  notice: { alignSelf: 'center', width: '100%', maxWidth: dimensions.popup.width, padding: dimensions.margins.xxLarge },
});

const ORDER_TYPES = [SortCatalogueBy.LastViewDate, SortCatalogueBy.Title, SortCatalogueBy.ProductionYear];

/** No back office can take a programme off the list. */
const canRemove = (media: MediaObject) => !isEvent(media);

async function remove(items: readonly MediaObject[]): Promise<readonly MediaObject[]> {
  try {
    await mw.customer.getCurrentProfile().removeFromContinueWatchingList(items);
    showToast({ icon: IconType.CheckGreen, message: translate('catalogue.deleteInfo', { count: items.length }) });
    return [];
  } catch (error) {
    Log.error('ContinueWatching', 'Error removing items:', error);
    const remaining = error instanceof RemoveCatalogueItemsError ? error.notRemovedItems : items;
    const message = translate('catalogue.errors.itemNotRemoved', { count: remaining.length });
    showToast({ icon: IconType.WarningCircle, message });
    return remaining;
  }
}

/** What the viewer has begun and not finished. */
export function ContinueWatchingScreen() {
  const { t } = useTranslation();
  const list = useContinueWatchingList();
  const [order, setOrder] = useState<ListOrder>({ type: SortCatalogueBy.LastViewDate, ascending: false });
  const items = useMemo(() => sortMedia(list.items, order), [list.items, order]);
  const deletion = useListDeletion({ items, canSelect: canRemove, remove });
  const retry = { text: t('common.tryAgain'), testID: 'button_retry', highlighted: true, onPress: list.retry };
  return (
    <ViewerList
      testID="screen_catalogue"
      title={t('common.continueWatching')}
      items={items}
      emptyMessage={list.isLoading ? undefined : t('catalogue.empty')}
      contentLocation={ContentLocation.Other}
      orderTypes={ORDER_TYPES}
      order={order}
      changeOrder={setOrder}
      deletion={deletion}
      canDelete={mw.configuration.enabledContinueWatchingManagement}
      notice={
        list.hasFailed ? (
          <View role="alert" style={styles.notice}>
            <Notice icon={IconType.WarningCircle} title={t('catalogue.errors.notLoaded')}>
              <ActionRow actions={[retry]} />
            </Notice>
          </View>
        ) : undefined
      }
    />
  );
}
