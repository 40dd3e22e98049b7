import { useEffect, useSyncExternalStore } from 'react';
import { SSOLocationEvent } from '../../backoffice/core/location/locationEvents';
import { locationService } from '../../backoffice/core/location/locationService';
import { getUserDomain } from '../../backoffice/core/session';
import { isBigScreen } from '../../platform/flags';
import { DeveloperInfoKey } from '../../services/system/DeveloperInfoKey';
import { developerInfo } from '../../services/system/developerInfo';
import { View } from '../../ui/foundation/elements/View';
import { useNetworkConnected } from '../../ui/foundation/mwHooks/useNetworkConnected';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { PortalLayerPriority } from '../../ui/kit/modal/portals/PortalLayerPriority';
import { ZorvanDynamicPortal } from '../../ui/kit/modal/portals/ZorvanDynamicPortal';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

const styles = createStyles({
  panel: {
    position: 'absolute',
    ...(isBigScreen ? { bottom: 10, right: 10 } : { top: 10, left: 10 }),
    backgroundColor: 'black',
    opacity: 0.5,
    pointerEvents: 'none',
  },
  entry: { maxWidth: 250, color: 'white', textAlign: 'left' },
});

const followEntries = (notify: () => void) => developerInfo.on('change', notify);
const followCountry = (notify: () => void) => locationService.on(SSOLocationEvent.CountryCodeChanged, notify);

/** What `developerInfo` has to tell, over whatever else is shown. */
export function DeveloperInfoView() {
  useConnectionEntries();
  const entries = useSyncExternalStore(followEntries, () => developerInfo.getEntries());
  if (entries.length === 0) return null;
  return (
    <ZorvanDynamicPortal priority={PortalLayerPriority.Emergency}>
      <View testID="developer_info" style={styles.panel}>
        {entries.map(({ key, body }) => (
          <ZorvanText key={key} textType={TextType.CalloutSmall} style={styles.entry}>
            {`${key}: ${body}`}
          </ZorvanText>
        ))}
      </View>
    </ZorvanDynamicPortal>
  );
}

function useConnectionEntries(): void {
  const network = useNetworkConnected() ? 'connected' : 'disconnected';
  const userDomain = useSyncExternalStore(followCountry, getUserDomain) ?? '';
  useEffect(() => {
    developerInfo.addEntry(DeveloperInfoKey.Network, network);
    developerInfo.addEntry(DeveloperInfoKey.UserDomain, userDomain);
  }, [network, userDomain]);
}
