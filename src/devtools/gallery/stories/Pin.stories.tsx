/*
 * Shows the PIN keyboard, the popup that creates a PIN, and the whole unlock flow. Most stories
 * draw a popup with fixed texts through Opener. The Unlock stories instead prepare the back office
 * and customer objects with sample profiles, ask for authorization of the second profile, and log
 * how that ends.
 */
import type { ReactNode } from 'react';
import { useEffect } from 'react';
import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { boProxy } from '../../../backoffice/core/boProxy';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { PinState, ProfileType } from '../../../model/account/profile';
import { useUnlockModal } from '../../../screens/profiles/parental/useUnlockModal';
import { CreatePinPopup } from '../../../screens/profiles/pin/CreatePinPopup';
import { PinKeyboard } from '../../../screens/profiles/pin/PinKeyboard';
import { PinTries } from '../../../services/profile/PinTries';
import { Profile } from '../../../services/profile/Profile';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';

/** Knows its PIN by itself. */
class SampleProfile extends Profile {
  private pin = '1234';

  /**
   * Resolves without a value for the right PIN and rejects with IncorrectPin for a wrong one, so
   * callers must read the result from the promise's outcome.
   */
  override async checkPin(pin: string): Promise<void> {
    // Waits 300 ms before the comparison, so a pending check is visible, and a PIN changed during
    // the wait is the one compared.
    await new Promise((resolve) => setTimeout(resolve, 300));
    if (pin !== this.pin) throw new MWError(MWErrorType.IncorrectPin);
  }

  /**
   * The new PIN is stored before the await, so a check that compares while the tries are being
   * cleared already uses it.
   */
  override async setPin(pin: string): Promise<void> {
    this.pin = pin;
    await PinTries.ofProfile(this).forget();
  }
}

/**
 * Draws only what the unlock hook renders; the effect starts the request once the component is
 * mounted.
 */
function Unlock({ pinState }: { readonly pinState?: PinState }) {
  const { authorizeProfile, renderUnlockModal } = useUnlockModal(action('onClose'));
  // Runs again when pinState or the identity of authorizeProfile changes, each time with newly
  // created profiles.
  useEffect(() => {
    const main = new SampleProfile({ id: 'alex', name: 'Alex', type: ProfileType.Main });
    const sam = new SampleProfile({ id: 'sam', name: 'Sam', type: ProfileType.Normal, pinState });
    // Replaces the check on the shared back office object, so every feature other than ProfilePins
    // reports as unsupported.
    boProxy.bo.isFeatureSupported = (feature) => feature === BODependantFeatures.ProfilePins;
    // Done before authorizeProfile is called, so the flow finds the sample customer in place when
    // it starts. The main profile is also the first entry of the list.
    Object.assign(mw.customer, { mainProfile: main, profiles: [main, sam] });
    // Both outcomes have a handler, so a refusal is logged and doesn't surface as an unhandled
    // rejection.
    authorizeProfile(sam).then(
      () => action('unlocked')(),
      () => action('refused')(),
    );
  }, [authorizeProfile, pinState]);
  return renderUnlockModal();
}

function Story({ draw }: { readonly draw: (close: () => void) => ReactNode }) {
  return <Opener>{draw}</Opener>;
}

/**
 * The promise never settles, which holds the Checking story in the state after a PIN is submitted.
 */
const neverAnswered = () => new Promise<void>(() => {});

export default defineStories({
  component: Story,
  args: {
    // onSubmit returns undefined at once, so there is no promise to wait for, unlike in Checking.
    draw: (close) => <PinKeyboard visible title="Enter your PIN" onClose={close} onSubmit={() => undefined} />,
  },
  stories: {
    Entry: {},
    Checking: {
      draw: (close) => (
        <PinKeyboard
          visible
          title="Enter the PIN of the household at the end of the lane (main profile)"
          message="You find it in the letter that came with the device."
          onClose={close}
          onSubmit={neverAnswered}
        />
      ),
    },
    Paused: {
      draw: (close) => (
        <PinKeyboard
          visible
          title="Too many wrong PINs"
          pause="Try again in 0:30"
          message="If you have forgotten the PIN, please contact customer service."
          onClose={close}
          onSubmit={() => undefined}
        />
      ),
    },
    /** The PIN is 1234. */
    Unlock: { draw: () => <Unlock /> },
    NotSet: { draw: () => <Unlock pinState={PinState.ProfilePinNotSet} /> },
    Create: {
      draw: (close) => (
        <CreatePinPopup visible withPrompt withSuccessPopup onCreatePin={async () => close()} onCancel={close} />
      ),
    },
  },
});
