/*
 * Shows the big-screen header with a left title and a back button, then varies one or two settings
 * per story. A story names just its differences: Centred moves the title and keeps the default
 * button position, while ButtonAtEdge changes both.
 */
import { BigScreenHeader } from '../../../ui/frame/screen/BigScreenHeader';
import { BigScreenBackButtonPosition, BigScreenTitlePosition } from '../../../ui/kit/buttons/headerPositions';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

export default defineStories({
  component: BigScreenHeader,
  args: {
    title: 'Registered devices',
    titlePosition: BigScreenTitlePosition.Left,
    backButtonPosition: BigScreenBackButtonPosition.Default,
    showBackButton: true,
    onBackButtonPress: action('onBackButtonPress'),
  },
  stories: {
    Default: {},
    TitleAlone: { showBackButton: false },
    Centred: { titlePosition: BigScreenTitlePosition.Center },
    ButtonAtEdge: {
      titlePosition: BigScreenTitlePosition.Center,
      backButtonPosition: BigScreenBackButtonPosition.Left,
    },
  },
});
