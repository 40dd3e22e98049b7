/*
 * Shows the player's call-to-action tile with a complete item, with its activity indicator on, and
 * without a picture. The wrapper sets up the fake catalog ahead of the tile in the render, and the
 * tile's callbacks go to the action log.
 */
import { Cta } from '../../../model/media/Cta';
import { Genre } from '../../../model/media/metadata';
import { Picture } from '../../../model/pictures/Picture';
import type { CtaTileProps } from '../../../screens/player/cta/CtaTile';
import { CtaTile } from '../../../screens/player/cta/CtaTile';
import { View } from '../../../ui/foundation/elements/View';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { fakeCatalog } from '../sampleMedia';
import { samplePicture } from '../samplePicture';

function Story(props: CtaTileProps) {
  useLazyValue(fakeCatalog);
  return (
    <View style={defaultStyles.view}>
      <CtaTile {...props} />
    </View>
  );
}

/**
 * The constructor takes just an id and a title, so the other fields are assigned onto the
 * instance, which remains a real `Cta`.
 */
const cta = Object.assign(new Cta('0b5f6f0e-3c0e-4f0c-9a53-2f1d6f7f8e21', 'Test CTA title'), {
  duration: 5400,
  genres: [new Genre('0', 'Action')],
  pictures: [new Picture('image', samplePicture(), 221, 228)],
});

/**
 * The item without a picture is a bare `Cta`, so its duration and genres are left unset by the
 * story too.
 */
export default defineStories<CtaTileProps>({
  component: Story,
  args: {
    cta,
    showActivityIndicator: false,
    onPress: action('onPress'),
    onClose: action('onClose'),
    onFocus: action('onFocus'),
  },
  stories: {
    Default: {},
    'On its way': { showActivityIndicator: true },
    'Without a picture': { cta: new Cta('', 'Night') },
  },
});
