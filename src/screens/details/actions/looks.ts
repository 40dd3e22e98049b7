import type { TextKey } from '../../../i18n/textKeys';
import { isBigScreen } from '../../../platform/flags';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { DetailsAction } from './DetailsAction';

export interface Look extends Pick<DetailsAction, 'icon' | 'isIconAlone' | 'isOn'> {
  /** The two forms say the same by different keys, so that an operator can word it for each. */
  readonly texts: readonly [bigScreen: TextKey, touch: TextKey];
}

const alone = (text: TextKey, touchText: TextKey, icon: IconType, isOn?: boolean): Look => ({
  texts: [text, touchText],
  icon,
  isIconAlone: true,
  isOn,
});

/** The text of a big screen names what a press does, and so tells the state by itself. */
const isOnWatchList = (isOn: boolean) => (isBigScreen ? undefined : isOn);

export const looks = {
  watch: { texts: ['newMediaDetails.watch', 'mediaDetails.watch'], icon: IconType.Play },
  resume: { texts: ['newMediaDetails.resume', 'mediaDetails.resume'], icon: IconType.Play },
  watchNow: { texts: ['newMediaDetails.watchNow', 'mediaDetails.watchNow'], icon: IconType.Play },
  watchRecording: { texts: ['newMediaDetails.watchRecording', 'mediaDetails.watchRecording'], icon: IconType.Play },
  watchOn: { texts: ['deepLinking.watchOn', 'deepLinking.watchOn'], icon: IconType.Play },
  replay: { texts: ['newMediaDetails.goBack', 'mediaDetails.goBack'], icon: IconType.Restart },
  restart: { texts: ['newMediaDetails.restart', 'mediaDetails.restart'], icon: IconType.Restart },
  seasons: { texts: ['newMediaDetails.seasons', 'mediaDetails.episodes'], icon: IconType.Episodes },
  addToWatchList: alone(
    'mediaPlayer.addToWatchList',
    'mediaDetails.watchList',
    IconType.WatchlistStroke,
    isOnWatchList(false),
  ),
  removeFromWatchList: alone(
    'mediaPlayer.removeFromWatchList',
    'mediaDetails.watchList',
    IconType.WatchlistSolid,
    isOnWatchList(true),
  ),
  keep: alone('mediaDetails.keepFromExpiring', 'mediaDetails.keepFromExpiring', IconType.IsDeleteProtected, false),
  stopKeeping: alone(
    'mediaDetails.keepFromExpiring',
    'mediaDetails.keepFromExpiring',
    IconType.IsDeleteProtectedSolid,
    true,
  ),
  purchaseInProgress: { texts: ['payments.inProgress', 'payments.inProgress'], icon: IconType.Buy },
  purchaseUnavailable: { texts: ['payments.unavailable', 'payments.unavailable'], icon: IconType.Buy },
  signIn: { texts: ['common.signUpSignIn', 'common.signUpSignIn'], icon: IconType.User },
  share: { texts: ['common.share', 'common.share'], icon: IconType.Share },
} satisfies Readonly<Record<string, Look>>;
