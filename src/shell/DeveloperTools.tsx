import { DeveloperInfoView } from '../devtools/overlay/DeveloperInfoView';
import { DeveloperModePopup } from '../devtools/overlay/DeveloperModePopup';
import { FramerateDebugger } from '../devtools/overlay/FramerateDebugger';
import { OverscanDebugger } from '../devtools/overlay/OverscanDebugger';
import { isMobile } from '../platform/flags';
import { useDeveloperMode } from '../screens/settings/developer/useDeveloperMode';
import { AppState } from './AppState';

const { LoginScreen, LoginCustomStep, RenewSubscription, Ready } = AppState;

/** In the others the application is about to change, or can't go on. */
const STATES_WITH_POPUP = [LoginScreen, LoginCustomStep, RenewSubscription, Ready];

/** What developers see over every screen, and their way to it where no settings can be reached. */
export function DeveloperTools({ appState }: { readonly appState: AppState }) {
  const { isOn } = useDeveloperMode();
  return (
    <>
      <DeveloperInfoView />
      {isOn('framerateEnabled') && appState === Ready && <FramerateDebugger />}
      {isOn('overscanEnabled') && <OverscanDebugger />}
      {!isMobile && STATES_WITH_POPUP.includes(appState) && <DeveloperModePopup />}
    </>
  );
}
