import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { isTitle } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { PVREvent } from '../../model/recordings/recordingTypes';
import { CatalogEvent } from '../../services/catalog/catalogEvents';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLiveEventProps } from '../../ui/foundation/mwHooks/useLiveEventProps';
import { useMediaPCBlocked } from '../../ui/foundation/mwHooks/useMediaPCBlocked';
import { useServiceListener } from '../../ui/foundation/mwHooks/useServiceListener';
import type { DetailsSubject, MediaDetailParams } from '../../ui/frame/navigation/AppRouteParams';
import { useNavigation, useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { ports } from '../../ui/frame/ports';
import { useUnlocking } from '../../ui/frame/useUnlocking';
import { useIconChanges } from '../browse/info/useMediaTileIcons';
import { useBeat } from '../browse/now';
import { useEntitlementStateChangeNotifier } from '../player/series/useEntitlementStateChangeNotifier';
import { Details } from './Details';
import { useReturn } from './useReturn';

/** What is known of an item. `isPart` tells that it is shown within the page of another. */
export function useDetailsData(subject: DetailsSubject | undefined, isPart = false) {
  const [details] = useState(() => new Details(isPart));
  useLayoutEffect(() => {
    if (subject) details.open(subject);
  }, [details, subject]);
  useEffect(() => () => details.dispose(), [details]);
  const data = useSyncExternalStore(details.subscribe, details.getData);

  const refresh = useFunction(() => void details.refresh());
  useReturn(refresh);
  useServiceListener(CatalogEvent.OwnedAssetsChanged, refresh, () => mw.catalog);
  useServiceListener(
    PVREvent.PVRRecordingsChanged,
    () => void details.refreshRecordings(),
    () => mw.pvr,
  );
  const { media } = data;
  const purchases = useEntitlementStateChangeNotifier(refresh);
  useEffect(() => {
    if (isTitle(media)) purchases.start(media);
  }, [purchases, media]);
  return { data, details };
}

/** The item that the route names, and all that can change under the open page. Needs a new render for each change. */
export function useDetails() {
  const params = useRouteParams<AppRoutes.MediaDetail>();
  const { data, details } = useDetailsData(params);
  const { media } = data;

  // What a programme offers changes with the clock, the lists and the recordings.
  const nowMs = useBeat();
  useIconChanges();
  useLiveEventProps(media);

  const isBlocked = useMediaPCBlocked(media);
  useUnlocking(media, isBlocked);
  usePaymentReturn(data.isWhole ? media : undefined, params);
  const tryAgain = useFunction(() => details.tryAgain());
  return { data, nowMs, isBlocked, params, tryAgain };
}

function usePaymentReturn(
  media: MediaObject | undefined,
  { redirectResult, orderId }: Partial<MediaDetailParams> = {},
): void {
  const navigation = useNavigation();
  useEffect(() => {
    if (!media || !redirectResult) return;
    navigation.setParams({ redirectResult: undefined });
    ports
      .takeUpPayment(media, redirectResult, orderId)
      .catch((error: unknown) => Log.error('MediaDetails', 'A payment could not be taken up', error));
  }, [navigation, media, redirectResult, orderId]);
}
