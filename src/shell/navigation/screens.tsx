import type { ComponentType, ReactNode } from 'react';
import { loadAllTexts } from '../../i18n/translationLoader';
import { isBigScreen } from '../../platform/flags';
import { View } from '../../ui/foundation/elements/View';
import { defaultStyles } from '../../ui/foundation/theme/createStyles';
import { Spinner } from '../../ui/kit/Spinner';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { LoadingScreen } from '../LoadingScreen';

export const HomeScreen = zorvanLazy(
  isBigScreen
    ? async () => (await import('../../screens/home/HomeScreenGrosso')).HomeScreenGrosso
    : async () => (await import('../../screens/home/HomeScreenPiccolo')).HomeScreenPiccolo,
  <LoadingScreen />,
);

const playerPlaceholder = (
  <View style={defaultStyles.view}>
    <Spinner />
  </View>
);

/** A screen that no start shows first. Its texts don't come with the start either. */
function laterScreen<Props extends object>(load: () => Promise<ComponentType<Props>>, placeholder: ReactNode) {
  return zorvanLazy(async () => (await Promise.all([load(), loadAllTexts()]))[0], placeholder);
}

export const MediaPlayerScreen = laterScreen(
  async () => (await import('../../screens/player/MediaPlayerScreen')).MediaPlayerScreen,
  playerPlaceholder,
);

export const TvScreen = laterScreen(async () => {
  const screen = await import('../../screens/tv/TvScreen');
  screen.prepareStyles();
  return screen.TvScreen;
}, playerPlaceholder);
