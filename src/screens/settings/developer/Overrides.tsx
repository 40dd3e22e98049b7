import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { rowStyles } from '../../../ui/kit/controls/rows/rowStyles';
import { SettingsButton } from '../../../ui/kit/controls/rows/SettingsButton';
import { SettingsLabel } from '../../../ui/kit/controls/rows/SettingsLabel';
import { WizardButton } from '../../../ui/kit/controls/rows/WizardButton';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { useReload } from '../../../ui/kit/loading/useReload';
import { LabeledTextInput } from '../../../ui/kit/textInput/LabeledTextInput';
import { OverrideInput } from './OverrideInput';
import type { OverridableValue } from './useOverrides';
import { useOverrides } from './useOverrides';

const SHORTEST_SEARCH = 3;
/** More would only be scrolled past. Another letter leaves fewer. */
const MOST_ROWS = 25;

const SECRET = /password|secret|securitykey|pin$/i;
const DOTS = '••••';

const styles = createStyles({
  row: { marginVertical: dimensions.margins.medium },
  button: { marginStart: dimensions.margins.small },
});

const isSecret = (name: string, value: unknown) => typeof value === 'string' && SECRET.test(name);

function showValue(name: string, value: unknown): string {
  if (value && isSecret(name, value)) return DOTS;
  return typeof value === 'string' ? value : JSON.stringify(value);
}

/** Looks up any setting, and overrides it for this device from the next start on. */
export function Overrides() {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <WizardButton
        description={t('settings.zvfdOverride.sectionTitle')}
        label={t(isOpen ? 'settings.zvfdOverride.hide' : 'settings.zvfdOverride.show')}
        testID="button_overrides"
        onPress={() => setIsOpen(!isOpen)}
      />
      {isOpen && <Editor />}
    </>
  );
}

function Editor() {
  const { t } = useTranslation();
  const { values, override, restore } = useOverrides();
  const { isReloading, reload } = useReload();
  const [search, setSearch] = useState('');
  const [edited, setEdited] = useState<OverridableValue>();
  const sought = search.toLowerCase();
  const found = sought.length < SHORTEST_SEARCH ? [] : values.filter(({ name }) => name.toLowerCase().includes(sought));
  return (
    <>
      {values.some(({ isPending }) => isPending) && (
        <WizardButton
          description={t('settings.zvfdOverride.pendingChanges')}
          label={t('settings.zvfdOverride.reloadApp')}
          loading={isReloading}
          testID="button_reload_app"
          onPress={reload}
        />
      )}
      <LabeledTextInput
        label={t('settings.zvfdOverride.searchEntries')}
        placeholder={t('settings.zvfdOverride.inputPlaceholder', { inputMinCharactersCount: SHORTEST_SEARCH })}
        testID="input_search_entries"
        onChangeText={setSearch}
      />
      {found.slice(0, MOST_ROWS).map((entry) => (
        <Row
          key={entry.name}
          entry={entry}
          onEdit={() => setEdited(entry)}
          onRestore={() => void restore(entry.path)}
        />
      ))}
      {found.length > MOST_ROWS && (
        <SettingsLabel label={t('settings.zvfdOverride.more', { count: found.length - MOST_ROWS })} />
      )}
      {edited && (
        <OverrideInput
          name={edited.name}
          isSecret={isSecret(edited.name, edited.value)}
          value={edited.override ? edited.override.value : edited.value}
          onClose={() => setEdited(undefined)}
          onDone={(value) => void override(edited.path, value)}
        />
      )}
    </>
  );
}

interface RowProps {
  readonly entry: OverridableValue;
  readonly onEdit: () => void;
  readonly onRestore: () => void;
}

function Row({ entry: { name, value, override, isPending }, onEdit, onRestore }: RowProps) {
  const { t } = useTranslation();
  const next = override
    ? `${t('settings.zvfdOverride.pendingValue')}: ${showValue(name, override.value)}`
    : t('settings.zvfdOverride.restoreOriginalValue');
  const state = isPending ? next : override && t('settings.zvfdOverride.overrideValue');
  return (
    <FocusParent debugName="Override" style={[rowStyles.row, styles.row]}>
      <SettingsLabel
        label={name}
        description={[showValue(name, value), state].filter(Boolean).join(' · ')}
        style={rowStyles.gapAfter}
      />
      {override && (
        <SettingsButton
          text={t('settings.zvfdOverride.restore')}
          theme={ZorvanButtonTheme.Secondary}
          style={styles.button}
          onPress={onRestore}
        />
      )}
      <SettingsButton text={t('settings.zvfdOverride.edit')} style={styles.button} onPress={onEdit} />
    </FocusParent>
  );
}
