/*
 * Draws a form of mixed controls, each wrapped in a `Kind` that receives its fate from `fateOf`.
 * The fate "disabled" is also passed to the function that draws the control. The values live in
 * this component, above the wrappers, so they outlast a control that is mounted anew.
 */
import type { ReactNode } from 'react';
import { useState } from 'react';
import { delay } from '../../../core/timers';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ArrowSelector } from '../../../ui/kit/controls/ArrowSelector';
import { Checkbox } from '../../../ui/kit/controls/Checkbox';
import { Toggle } from '../../../ui/kit/controls/Toggle';
import { ZorvanScrollView } from '../../../ui/kit/lists/ZorvanScrollView';
import { ZorvanSuspense } from '../../../ui/kit/loading/ZorvanSuspense';
import { FocusableTextInput } from '../../../ui/kit/textInput/FocusableTextInput';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import { Kind } from './Kind';
import type { FateOf } from './useUpheavals';

const CHUNK_DELAY_MS = 30;

/** The component as if its chunk were slow, and that anew at each mount. */
export function useLate<Props extends object>(component: (props: Props) => ReactNode) {
  return useLazyValue(() => zorvanLazy(() => delay(CHUNK_DELAY_MS).then(() => component)));
}

/**
 * The hook is called in here and not in the form, so the button is late again whenever it is
 * mounted, not just once for the whole form.
 */
function LateButton() {
  const Button = useLate(ZorvanButton);
  return (
    <ZorvanSuspense>
      <Button text="Late" />
    </ZorvanSuspense>
  );
}

export function CrowdForm({ fateOf }: { readonly fateOf: FateOf }) {
  const [isOn, setIsOn] = useState(false);
  const [index, setIndex] = useState(0);
  // The toggle and the checkbox share this value, so a press on either changes both.
  const flip = () => setIsOn(!isOn);
  // The order counts: the place of an entry is added to 40, so "input" asks for fate 40 and "busy"
  // for 46. An entry put in between shifts the numbers of those after it.
  const controls = {
    input: (disabled: boolean) => <FocusableTextInput placeholder="Name" disabled={disabled} />,
    toggle: (disabled: boolean) => <Toggle value={isOn} disabled={disabled} onPress={flip} />,
    late: () => <LateButton />,
    'eager input': (disabled: boolean) => <FocusableTextInput enterEditModeOnFocus disabled={disabled} />,
    checkbox: (disabled: boolean) => <Checkbox selected={isOn} disabled={disabled} onPress={flip} />,
    'arrow selector': (disabled: boolean) => (
      <ArrowSelector availableValues={[0, 5, 10]} index={index} onChangeIndex={setIndex} disabled={disabled} />
    ),
    // Here the fate "disabled" shows as loading instead.
    busy: (disabled: boolean) => <ZorvanButton text="Busy" loading={disabled} />,
  };
  // `draw` is called as a plain function. Used as a component, it would be a new type at each
  // render, and React would mount the control anew, losing its state.
  return (
    <ZorvanScrollView style={defaultStyles.flex1}>
      {Object.entries(controls).map(([name, draw], place) => (
        <Kind key={name} name={name} fate={fateOf(40 + place)} style={{ marginVertical: 32 }}>
          {draw(fateOf(40 + place) === 'disabled')}
        </Kind>
      ))}
    </ZorvanScrollView>
  );
}
