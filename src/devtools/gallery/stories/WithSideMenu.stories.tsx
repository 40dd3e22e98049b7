/*
 * Shows a side menu next to a grid of buttons, with a button above them and a popup on top, to try
 * how focus moves between these parts. The menu chooses a section, and the section becomes the
 * title of the popup that any tile opens. FocusParent wraps menu and content together and leaves
 * the top button outside, so what it remembers concerns only those two.
 */
import { useState } from 'react';
import { isMobile } from '../../../platform/flags';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import type { WithSideMenuProps } from '../../../ui/kit/menus/WithSideMenu';
import { WithSideMenu } from '../../../ui/kit/menus/WithSideMenu';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen } from '../Specimen';

/**
 * Each string is both id and label of a menu item, so they must differ from one another.
 */
const SECTIONS = ['Recorded', 'Scheduled', 'Watch list'];

const styles = createStyles({
  top: { padding: 24, alignItems: 'center' },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  tile: { width: 380, margin: 16 },
});

function Library(props: Partial<WithSideMenuProps>) {
  const [section, setSection] = useState(SECTIONS[0]);
  const [isAsking, setIsAsking] = useState(false);
  // Comes after the hooks, because React needs the same hooks to be called in every render.
  if (isMobile) return <Specimen label="For big screens only">{null}</Specimen>;
  // Built anew in each render, so that selected follows the state; exactly one item matches the
  // section.
  const items = SECTIONS.map((id) => ({ id, label: id, selected: id === section, onPress: () => setSection(id) }));
  return (
    <>
      <View style={styles.top}>
        <ZorvanButton text="Top menu" focusPriority={-1} />
      </View>
      <FocusParent rememberLastFocused style={defaultStyles.flex1}>
        <WithSideMenu {...props} title="Library" items={items}>
          <View style={styles.grid}>
            {[1, 2, 3, 4, 5, 6, 7, 8].map((number) => (
              <ZorvanButton
                key={number}
                text={`Title ${number}`}
                style={styles.tile}
                onPress={() => setIsAsking(true)}
              />
            ))}
          </View>
          <MessagePopup visible={isAsking} title={section} message="A dialog" onClose={() => setIsAsking(false)} />
        </WithSideMenu>
      </FocusParent>
    </>
  );
}

/**
 * The args are partial because Library sets title and items itself, after the spread, and so these
 * two cannot be changed from a story. Menu state changes go to the action log.
 */
export default defineStories<Partial<WithSideMenuProps>>({
  component: Library,
  args: { onMenuStateChange: action('state') },
  stories: { Default: {}, 'Content first': { contentFocusPriority: 3 } },
});
