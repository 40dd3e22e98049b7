import { useState } from 'react';
import { isMobile } from '../../../platform/flags';
import { View } from '../../../ui/foundation/elements/View';
import { defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { useBackPressCapture } from '../../../ui/kit/input/useBackPressCapture';
import { WithSideMenu } from '../../../ui/kit/menus/WithSideMenu';
import { getAddress } from '../address';
import { CrowdForm } from '../crowd/CrowdForm';
import { CrowdList, CrowdRow } from '../crowd/CrowdList';
import { CrowdPopups } from '../crowd/CrowdPopups';
import { useUpheavals } from '../crowd/useUpheavals';
import { defineStories } from '../defineStories';
import { Specimen } from '../Specimen';

const SECTIONS = ['First', 'Second', 'Third'];

/** Much of the kit on one page, whose parts vanish, get disabled and arrive late while keys are pressed. */
function Crowd({ seed }: { readonly seed: number }) {
  const fateOf = useUpheavals(seed);
  const [section, setSection] = useState(SECTIONS[0]);
  // A walk must not leave the page. A person can, because a person has the toolbar.
  useBackPressCapture(() => getAddress().bare !== undefined);
  if (isMobile) return <Specimen label="For big screens only">{null}</Specimen>;

  const items = SECTIONS.map((id) => ({ id, label: id, selected: id === section, onPress: () => setSection(id) }));
  return (
    <WithSideMenu title="Crowd" items={items}>
      <View key={section} style={defaultStyles.flex1}>
        <CrowdPopups fateOf={fateOf} />
        <View style={[defaultStyles.flex1, { flexDirection: 'row' }]}>
          <CrowdList fateOf={fateOf} />
          <CrowdForm fateOf={fateOf} />
        </View>
        <CrowdRow fateOf={fateOf} />
      </View>
    </WithSideMenu>
  );
}

export default defineStories({
  component: Crowd,
  args: { seed: 1 },
  controls: { seed: [1, 2, 3] },
  stories: { Default: {} },
});
