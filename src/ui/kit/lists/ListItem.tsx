import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { useTestID } from '../../foundation/hooks/useTestID';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { ZorvanButton } from '../buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../buttons/ZorvanButtonTheme';
import { Interactive } from '../Interactive';
import { Icon } from '../icon/Icon';
import type { IconType } from '../icon/IconType';
import { ZorvanText } from '../text/ZorvanText';

export interface ListItemProps {
  readonly id: string;
  readonly label?: string;
  readonly leftIcon?: IconType;
  readonly onPress?: () => void;
  /** The focus enters the list here. */
  readonly selected?: boolean;
  readonly testID?: string;
  /** These four are for the touch form alone. */
  readonly rightIcon?: IconType;
  readonly textType?: TextType;
  readonly textStyle?: StyleProp;
  readonly defaultContainerStyle?: StyleProp;
}

const { margins, icon } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ listView: { item } }) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingVertical: margins.medium,
    },
    leftPart: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, marginEnd: margins.medium },
    label: { flexShrink: 1, color: item.label },
    afterIcon: { marginStart: margins.large },
    leftIconColor: item.leftIcon,
    rightIconColor: item.rightIcon,
  }),
);

export function ListItem(props: ListItemProps) {
  const testID = useTestID(props, 'ListItem') ?? `list_item_${humanCaseToSnakeCase(props.label || props.id)}`;
  const Form = isBigScreen ? ListItemGrosso : ListItemPiccolo;
  return <Form {...props} testID={testID} />;
}

function ListItemGrosso({ label, leftIcon, selected, onPress, testID }: ListItemProps) {
  if (!label && !leftIcon) return null;
  return (
    <ZorvanButton
      theme={ZorvanButtonTheme.Tertiary}
      specialIcon
      icon={leftIcon && { type: leftIcon, size: icon.xxsmall, overrideSize: true }}
      text={label}
      debugName={label}
      isSelected={selected}
      focusPriority={selected ? 1 : undefined}
      onPress={onPress}
      testID={testID}
    />
  );
}

function ListItemPiccolo({ label, leftIcon, rightIcon, textType = TextType.Subhead, ...props }: ListItemProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <Interactive onPress={props.onPress} testID={props.testID}>
      <View style={[styles.row, props.defaultContainerStyle]}>
        {Boolean(label || leftIcon) && (
          <View style={styles.leftPart}>
            {leftIcon && <Icon type={leftIcon} size={icon.xxsmall} color={styles.leftIconColor} />}
            <ZorvanText textType={textType} style={[styles.label, leftIcon && styles.afterIcon, props.textStyle]}>
              {label}
            </ZorvanText>
          </View>
        )}
        {rightIcon && <Icon type={rightIcon} size={icon.xxsmall} color={styles.rightIconColor} />}
      </View>
    </Interactive>
  );
}
