import type { ConsentDefinition } from '../../model/account/customer';
import { View } from '../../ui/foundation/elements/View';
import { usePropsDependentState } from '../../ui/foundation/hooks/usePropsDependentState';
import { defaultStyles } from '../../ui/foundation/theme/createStyles';
import { SplashBackground } from '../../ui/frame/screen/frameParts';
import { ConsentPopup } from './ConsentPopup';

interface Props {
  /** At least one, in the order in which they are asked. */
  readonly consents: readonly ConsentDefinition[];
  /** All are answered, and the answers are stored. */
  readonly onHandled: () => void;
}

/** Asks for one consent after the other, between the sign-in and the home screen. */
export function ConsentsScreen({ consents, onHandled }: Props) {
  const [pending, setPending] = usePropsDependentState(consents);
  const [consent, ...others] = pending;
  // The last one stays, busy, until the application has moved on.
  const moveOn = () => (others.length > 0 ? setPending(others) : onHandled());

  return (
    <View testID="screen_consents" style={defaultStyles.view}>
      <SplashBackground />
      {consent && <ConsentPopup key={consent.name} consent={consent} onAnswered={moveOn} />}
    </View>
  );
}
