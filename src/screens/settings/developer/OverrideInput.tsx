import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { SettingsLabel } from '../../../ui/kit/controls/rows/SettingsLabel';
import { WizardToggleSwitch } from '../../../ui/kit/controls/rows/WizardToggleSwitch';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupNegativeActions, popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { LabeledTextInput } from '../../../ui/kit/textInput/LabeledTextInput';

interface Props {
  readonly name: string;
  readonly value: unknown;
  /** Typed out of sight, over an empty field. */
  readonly isSecret: boolean;
  readonly onClose: () => void;
  readonly onDone: (value: unknown) => void;
}

/** Asks for another value of the same kind. */
export function OverrideInput({ name, value, isSecret, onClose, onDone }: Props) {
  const { t } = useTranslation();
  const [entered, setEntered] = useState(isSecret ? undefined : value);
  const isEditable = ['string', 'number', 'boolean'].includes(typeof value);
  return (
    <Popup
      visible
      actions={isEditable ? popupReversedActions : popupNegativeActions}
      menuHasPreferredFocus={!isEditable}
      menuButtonDisabled={[entered === undefined]}
      onPositive={() => onDone(entered)}
      onClose={onClose}
    >
      {typeof value === 'boolean' && (
        <WizardToggleSwitch title={name} value={entered === true} onPress={() => setEntered(!entered)} />
      )}
      {(typeof value === 'string' || typeof value === 'number') && (
        <LabeledTextInput
          label={name}
          testID="input_override"
          initialValue={isSecret ? '' : String(value)}
          secureTextEntry={isSecret}
          onChangeText={(text) =>
            setEntered(typeof value === 'number' ? readNumber(text) : text || (isSecret ? undefined : ''))
          }
        />
      )}
      {!isEditable && <SettingsLabel label={name} description={t('settings.zvfdOverride.notSupportedValue')} />}
    </Popup>
  );
}

/** Nothing for what is no number. */
function readNumber(text: string): number | undefined {
  const number = Number(text);
  return text.trim() !== '' && Number.isFinite(number) ? number : undefined;
}
