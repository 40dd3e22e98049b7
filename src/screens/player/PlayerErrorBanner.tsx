import { isPhone } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import type { Action } from '../../ui/kit/modal/ActionRow';
import { ActionRow } from '../../ui/kit/modal/ActionRow';
import type { NoticeTexts } from '../../ui/kit/modal/Notice';
import { Notice } from '../../ui/kit/modal/Notice';

const styles = createStyles({
  column: { width: '100%', maxWidth: dimensions.popup.width * 1.2, paddingHorizontal: dimensions.popup.padding },
});

/** Stands in place of the picture: why there is none, and the ways on. */
export function PlayerErrorBanner({ actions, icon, ...texts }: NoticeTexts & { readonly actions: readonly Action[] }) {
  const { orientation } = useScreenInfo();
  const hasRoomForIcon = !isPhone || orientation.isPortrait;
  return (
    <View testID="player_error_banner" role="alert" style={styles.column}>
      <Notice {...texts} icon={hasRoomForIcon ? icon : undefined}>
        <ActionRow actions={actions} />
      </Notice>
    </View>
  );
}
