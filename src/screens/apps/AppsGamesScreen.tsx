/*
 * Shows the installed applications in up to two rows, one for apps and one for games, and opens
 * the one that is pressed. The list is requested while the application is active and the screen
 * has the focus, then split by kind and turned into rows for the wall. Until there is a list a
 * spinner shows; a request that fails counts as an empty list, so the page stays blank rather than
 * waiting on.
 */
import { useMemo } from 'react';
import { compactMap } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import type { NativeApplication } from '../../platform/nativeSystem';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useAppState } from '../../ui/foundation/hooks/useAppState';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { Wall } from '../../ui/kit/rows/Wall';
import { Spinner } from '../../ui/kit/Spinner';
import { useBrowseTheme } from '../browse/browseTheme';
import { createApplicationRow } from './applicationRow';

const TAG = 'AppsGamesScreen';

const { mainMenu, margins } = dimensions;

/**
 * The room kept free for the menu. It is both the padding of the page and what the wall's height
 * is reduced by; changing one alone would push the wall past the lower edge or leave a gap there.
 */
const TOP = mainMenu.height + margins.large;

const styles = createStyles({ page: { paddingTop: TOP, paddingHorizontal: 0 } });

async function fetchApplications(): Promise<readonly NativeApplication[]> {
  try {
    // The `await` matters: without it a rejected promise would leave the `try` and the `catch`
    // would never see it.
    return await mw.system.work.run((work) => work.getNativeApplications());
  } catch (error) {
    Log.error(TAG, 'Error updating native applications:', error);
    // An empty list, unlike undefined, ends the spinner.
    return [];
  }
}

/**
 * Nobody waits for the opening, so both outcomes are handled here and a failure is merely logged.
 */
function openApplication({ packageName }: NativeApplication): void {
  mw.system.work
    .run((work) => work.openNativeApplication(packageName))
    .then(
      () => Log.debug(TAG, 'Opening native application:', packageName),
      (error) => Log.error(TAG, 'Error opening native application:', error),
    );
}

/** What else is installed on a device whose home screen this application is. */
export function AppsGamesScreen() {
  const theme = useBrowseTheme();
  const { t } = useTranslation();
  const { width, height } = useScreenInfo().size;
  // Both conditions are needed: the application can be active with another screen on top, and this
  // screen can keep its focus while the application is in the background.
  const isActive = useAppState() === 'active';
  const { isScreenFocused } = useIsScreenFocused();
  // Asked for at each return: what was opened last comes first, and another application may have changed the list.
  const { data: applications } = useAsyncRequest(fetchApplications, [], { enabled: isActive && isScreenFocused });

  const rows = useMemo(() => {
    const kinds = [
      { id: 'apps', title: t('appsGames.apps'), isGame: false },
      { id: 'games', title: t('appsGames.games'), isGame: true },
    ];
    return compactMap(kinds, ({ isGame, ...names }) => {
      // Keeps the order in which the applications came, so the one opened last leads the row of
      // its kind.
      const items = applications?.filter((application) => application.isGame === isGame) ?? [];
      // A kind without applications gets no row, and so no title either. Three apps and no game
      // give a single row.
      if (items.length === 0) return undefined;
      // An application's banner has its name on it, and an icon hasn't.
      const hasLabels = isGame || items.some(({ banner, icon }) => !banner && icon);
      // Labels are decided for the row as a whole, since its tiles share one height. Among the
      // apps, a single one with an icon and no banner gives labels to all. One with neither
      // picture doesn't count, because its cover can show the name.
      return createApplicationRow({ ...names, items, hasLabels, onPress: openApplication });
    });
  }, [applications, t]);

  return (
    <ZorvanScreenContainer testID="screen_apps_games" menuState={STBMenuState.Above} style={styles.page}>
      {applications ? (
        <div style={theme}>{rows.length > 0 && <Wall rows={rows} width={width} height={height - TOP} />}</div>
      ) : (
        <View style={defaultStyles.view}>
          <Spinner />
        </View>
      )}
    </ZorvanScreenContainer>
  );
}
