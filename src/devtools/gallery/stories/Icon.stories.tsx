/*
 * Shows a card for each entry of `IconType`, with the icon, its name in code and its value. The
 * entries are read from the type itself, so a new icon appears without a change here. The story's
 * args go to all the icons alike.
 */
import { isBigScreen } from '../../../platform/flags';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { DownloadProgressContext } from '../../../ui/kit/icon/DownloadProgressRing';
import type { IconProps } from '../../../ui/kit/icon/Icon';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { defineStories } from '../defineStories';
import { Specimens } from '../Specimen';

const styles = createStyles({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    width: isBigScreen ? 304 : 356,
    margin: 4,
    padding: 10,
    borderRadius: 8,
    backgroundColor: '#3a3a3f',
  },
  texts: { flex: 1, marginStart: 12 },
  name: { fontSize: 16, lineHeight: 20 },
  value: { fontSize: 14, lineHeight: 18, opacity: 0.6 },
});

/**
 * The context gives a fixed progress of 65 to any icon that reads it, as no download runs here.
 * `type` is left out of the props because they are spread after it and would otherwise turn all
 * the cards into the same icon. The `testID` of a card is built from the name, so renaming an icon
 * changes it.
 */
function AllIcons(props: Omit<IconProps, 'type'>) {
  return (
    <DownloadProgressContext value={65}>
      <Specimens>
        {Object.entries(IconType).map(([name, type]) => (
          <View key={name} testID={`card_${name}`} style={styles.card}>
            <Icon type={type} {...props} />
            <View style={styles.texts}>
              <ZorvanText numberOfLines={1} style={styles.name}>
                {'IconType.'.concat(name)}
              </ZorvanText>
              <ZorvanText numberOfLines={1} style={styles.value}>
                {type}
              </ZorvanText>
            </View>
          </View>
        ))}
      </Specimens>
    </DownloadProgressContext>
  );
}

/**
 * The undefined `color` choice passes no colour, which leaves the icon to its own default.
 */
export default defineStories<Omit<IconProps, 'type'>>({
  component: AllIcons,
  args: { size: 40, shadow: false, ignoreRtl: false },
  controls: { size: [20, 40, 96], color: [undefined, '#fcb52a'] },
  stories: { default: {}, ShadowOn: { shadow: true }, IgnoreRtl: { ignoreRtl: true } },
});
