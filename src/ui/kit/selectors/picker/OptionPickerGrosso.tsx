import { useState } from 'react';
import { dimensions } from '../../../foundation/dimensions';
import { View } from '../../../foundation/elements/View';
import { useChangeEffect } from '../../../foundation/hooks/useChangeEffect';
import { useToggle } from '../../../foundation/hooks/useToggle';
import { TextType } from '../../../foundation/text/TextType';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../buttons/ZorvanButton';
import { Icon } from '../../icon/Icon';
import { popupReversedActions } from '../../modal/PopupAction';
import { ZorvanText } from '../../text/ZorvanText';
import { OptionsPopup } from './OptionsPopup';
import type { OptionPickerProps } from './optionPickerProps';
import { pickerStylesUpdater } from './pickerStyles';

/** A press on an option only marks it: OK reports it, Cancel drops the mark, and Back keeps that for the next time. */
export function OptionPickerGrosso({ options, defaultOptionKey, icon, label, ...props }: OptionPickerProps) {
  const styles = useStyles(pickerStylesUpdater);
  const [isOpen, { on: open, off: close }] = useToggle();
  const [markedKey, setMarkedKey] = useState<string>();
  const dropMark = () => setMarkedKey(undefined);
  // By their keys: an owner that builds the same list at each render must not undo what the viewer has marked.
  useChangeEffect(dropMark, [defaultOptionKey, ...options.map(({ key }) => key)]);

  const current = options.find(({ key }) => key === defaultOptionKey);
  const pendingKey = markedKey ?? current?.key;

  return (
    <View style={[styles.row, props.style]}>
      {icon && (
        <View style={styles.icon}>
          <Icon type={icon} size={dimensions.icon.small} color={styles.iconColor} />
        </View>
      )}
      {label ? (
        <ZorvanText textType={TextType.OptionsTexts} style={styles.label}>
          {label}
        </ZorvanText>
      ) : null}
      <ZorvanButton
        text={current?.label}
        icon={current?.iconProps}
        focusPriority={props.focusPriority}
        onPress={open}
      />
      <OptionsPopup
        visible={isOpen}
        title={label}
        options={options}
        selectedKey={pendingKey}
        columnCount={props.columnCount}
        onOptionPress={({ key }) => setMarkedKey(key)}
        onClose={close}
        popupProps={{
          actions: popupReversedActions,
          onPositive: () => pendingKey && props.onOptionSelected(pendingKey),
          onNegative: dropMark,
        }}
      />
    </View>
  );
}
