import { humanCaseToSnakeCase } from '../../../../core/snakeCase';
import { isBigScreen } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
import { View } from '../../../foundation/elements/View';
import { createStyles } from '../../../foundation/theme/createStyles';
import { FocusParent } from '../../focus/FocusParent';
import { rowStyles } from './rowStyles';
import { SettingsButton } from './SettingsButton';
import type { SettingsLabelProps } from './SettingsLabel';
import { SettingsLabel } from './SettingsLabel';

export interface SettingsClickableOptionContentProps
  extends Pick<SettingsLabelProps, 'description' | 'labelNumberOfLines' | 'descriptionNumberOfLines' | 'style'> {
  readonly title: string;
  /** Names the test ids of the row, its label and its button. */
  readonly type?: string;
  readonly buttonLabel: string;
  readonly onPress?: () => void;
  readonly loading?: boolean;
}

const { margins } = dimensions;

const styles = createStyles({
  row: isBigScreen
    ? { marginBottom: margins.xxxLarge }
    : { marginBottom: margins.xxLarge, paddingHorizontal: margins.xxLarge },
  wideButton: { minWidth: 385 },
});

export function SettingsClickableOptionContent(props: SettingsClickableOptionContentProps) {
  const { title, type, buttonLabel, onPress, loading, style, ...label } = props;
  const testID = (prefix: string) => (type ? `${prefix}_${humanCaseToSnakeCase(type)}` : undefined);
  const row = (
    <View testID={testID('section')} style={[rowStyles.row, rowStyles.stretched, styles.row, style]}>
      <SettingsLabel {...label} label={title} testID={testID('label')} style={rowStyles.gapAfter} />
      <SettingsButton
        testID={testID('button')}
        text={buttonLabel}
        loading={loading}
        style={isBigScreen && styles.wideButton}
        onPress={onPress}
      />
    </View>
  );
  if (!isBigScreen) return row;
  return (
    <FocusParent debugName="SettingsClickableOptionContent" style={rowStyles.stretched}>
      {row}
    </FocusParent>
  );
}
