import { isMobile, isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ButtonSize, ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';

const { margins } = dimensions;

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', flex: isPhone ? 1 : undefined },
  centred: { justifyContent: 'center' },
  equal: { flex: 1 },
  following: { marginStart: isMobile ? margins.medium : margins.large },
});

interface RecordingsManagementButtonsProps {
  readonly actions: readonly { readonly key: string; readonly text: string; readonly onPress: () => void }[];
  readonly loading: boolean;
  readonly isFolderEmpty: boolean;
}

export function RecordingsManagementButtons({ actions, loading, isFolderEmpty }: RecordingsManagementButtonsProps) {
  return (
    <View style={[styles.row, isFolderEmpty && styles.centred]}>
      {actions.map(({ key, ...action }, index) => (
        <ZorvanButton
          key={key}
          {...action}
          disabled={loading}
          loading={loading}
          theme={isMobile ? ZorvanButtonTheme.Secondary : undefined}
          size={isMobile ? ButtonSize.S : undefined}
          style={[isPhone && actions.length > 1 && styles.equal, index > 0 && styles.following]}
        />
      ))}
    </View>
  );
}
