import { Fragment } from 'react';
import type { SSOUserActionChoice } from '../../backoffice/core/sso/ssoEvents';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { Checkbox } from '../../ui/kit/controls/Checkbox';
import { RadioButton } from '../../ui/kit/controls/RadioButton';
import { Interactive } from '../../ui/kit/Interactive';
import { Separator } from '../../ui/kit/images/Separator';
import { ZorvanScrollView } from '../../ui/kit/lists/ZorvanScrollView';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

interface Props {
  readonly choices: readonly SSOUserActionChoice[];
  readonly selectedChoices: readonly string[];
  readonly hasSeveral: boolean;
  readonly onPress: (alias: string) => void;
}

const { margins, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ listView, epgScreen, settingsScreen }) =>
  createStyles({
    // A phone scrolls the whole page. On a big screen the buttons keep their place below the list.
    list: { marginTop: margins.xLarge, flexShrink: isBigScreen ? 1 : 0 },
    item: { flexDirection: 'row', alignItems: 'center', padding: margins.large, borderRadius: radius.small },
    focused: { backgroundColor: listView.item.focused.background },
    focusedLabel: { color: listView.item.focused.label },
    label: { flex: 1, marginStart: margins.large, color: settingsScreen.mobile.list.tabletSubtitle },
    separator: { marginVertical: margins.xsmall, backgroundColor: epgScreen.label },
  }),
);

/** The answers that the sign-in service offers, of which the viewer picks one or several. */
export function LoginStepSelection({ choices, selectedChoices, hasSeveral, onPress }: Props) {
  const styles = useStyles(stylesUpdater);
  const Indicator = hasSeveral ? Checkbox : RadioButton;
  return (
    <ZorvanScrollView style={styles.list}>
      <View role={hasSeveral ? 'group' : 'radiogroup'}>
        {choices.map(({ alias, label }, index) => {
          const isSelected = selectedChoices.includes(alias);
          return (
            <Fragment key={alias}>
              {index > 0 && <Separator horizontal style={styles.separator} />}
              <Interactive
                role={hasSeveral ? 'checkbox' : 'radio'}
                aria-checked={isSelected}
                testID={`choice_${alias}`}
                style={styles.item}
                styleFocused={styles.focused}
                onPress={() => onPress(alias)}
              >
                {(isFocused) => (
                  <>
                    <Indicator selected={isSelected} />
                    <ZorvanText
                      textType={isBigScreen ? TextType.Label : TextType.SubheadMedium}
                      style={[styles.label, isFocused && styles.focusedLabel]}
                    >
                      {typeof label === 'string' ? label : alias}
                    </ZorvanText>
                  </>
                )}
              </Interactive>
            </Fragment>
          );
        })}
      </View>
    </ZorvanScrollView>
  );
}
