import { Cta } from '../../../model/media/Cta';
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

const cta = Object.assign(new Cta('cta', 'Low Tide at Velmora'), {
  duration: 5400,
  genres: [{ code: '0', name: 'Action' }],
  pictures: [new Picture('image', samplePicture())],
});

export default defineStories<CtaTileProps>({
  component: Story,
  args: { cta, showActivityIndicator: false, onPress: action('onPress'), onClose: action('onClose') },
  stories: {
    Default: {},
    'On its way': { showActivityIndicator: true },
    'Without a picture': { cta: new Cta('', 'Night') },
  },
});
