import { useTranslation } from '../../i18n/useTranslation';
import { View } from '../../ui/foundation/elements/View';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { navigateDynamic } from '../../ui/frame/navigation/navigators';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { IconType } from '../../ui/kit/icon/IconType';
import { ListItem } from '../../ui/kit/lists/ListItem';
import type { SettingsEntry } from './settingsMenu';
import { isAction } from './settingsMenu';
import { runAction } from './useSettingsMenu';

const styles = createStyles({ entry: { minHeight: 48 } });

/** For touch, where each leads to a screen of its own. */
export function SettingsEntries({ entries }: { readonly entries: readonly SettingsEntry[] }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  return (
    <View>
      {entries.map(({ route, label, icon }) => (
        <ListItem
          key={route}
          id={route}
          label={t(label)}
          leftIcon={icon}
          rightIcon={IconType.ArrowRight}
          defaultContainerStyle={styles.entry}
          onPress={() => (isAction(route) ? runAction(route) : navigateDynamic(navigation, route))}
        />
      ))}
    </View>
  );
}
