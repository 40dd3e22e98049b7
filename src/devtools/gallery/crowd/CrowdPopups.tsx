/*
 * Draws a crowd of buttons that open popups, selects and a toast, with popups nested in another
 * popup and some that appear unasked. Opens holds whether its content is shown and passes down a
 * close function, which the content calls to remove itself. Fates can disable or remove most of
 * the buttons, even while their popups are open. Things 55 to 57 work the other way round: the
 * fate 'gone' brings their popup up.
 */
import type { ReactNode } from 'react';
import { useState } from 'react';
import { View } from '../../../ui/foundation/elements/View';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupDefaultActions } from '../../../ui/kit/modal/PopupAction';
import { PortalLayerPriority } from '../../../ui/kit/modal/portals/PortalLayerPriority';
import { ModalSelect } from '../../../ui/kit/modal/selection/ModalSelect';
import { SelectionPopup } from '../../../ui/kit/modal/selection/SelectionPopup';
import { Toast } from '../../../ui/kit/modal/Toast';
import { FocusableTextInput } from '../../../ui/kit/textInput/FocusableTextInput';
import { countTo } from '../SampleTile';
import { useLate } from './CrowdForm';
import { Kind } from './Kind';
import type { Fate, FateOf } from './useUpheavals';

type Close = () => void;

const { ModalLow, ModalHigh, Emergency } = PortalLayerPriority;
const TOAST = { icon: IconType.Check, message: 'Saved' };
/**
 * The label counts from one while key and value don't, so the value 7 chosen in the select below
 * belongs to Season 8.
 */
const SEASONS = countTo(12).map((key) => ({ key, value: key, label: `Season ${key + 1}` }));

/** A button that owns its popup: when it vanishes, so does the popup. */
function Opens({ name, fate, children }: { name: string; fate?: Fate; children: (close: Close) => ReactNode }) {
  // This state lives above Kind and so outlasts the fate 'gone': an open popup leaves with its
  // button and is open again when the button comes back.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <Kind name="button" fate={fate}>
      <ZorvanButton text={name} disabled={fate === 'disabled'} onPress={() => setIsOpen(true)} />
      {isOpen && children(() => setIsOpen(false))}
    </Kind>
  );
}

function Dialog({ name, ...props }: { name: string; layerPriority?: number; onClose?: Close; children?: ReactNode }) {
  // The props come last, so a caller can add a layer or a close handler to these defaults. The
  // name doubles as title and test ID.
  return <Popup visible testID={name} title={name} actions={popupDefaultActions} {...props} />;
}

function LateDialog({ onClose }: { readonly onClose: Close }) {
  const Late = useLate(Dialog);
  return <Late name="lazy popup" onClose={onClose} />;
}

export function CrowdPopups({ fateOf }: { readonly fateOf: FateOf }) {
  // Remembers the deal of fates in which an unasked popup was dismissed, not a yes or no. The next
  // upheaval brings a different function, so the popups may appear again without any reset.
  const [dismissedIn, setDismissedIn] = useState<FateOf>();
  // Dismissing one of the three unasked popups hides all of them until the next upheaval, since
  // they share dismissedIn.
  const isUnasked = (thing: number) => fateOf(thing) === 'gone' && dismissedIn !== fateOf;
  // React calls a function given to a state setter to compute the next state, so fateOf has to be
  // wrapped to be stored itself.
  const dismiss = () => setDismissedIn(() => fateOf);
  // Choosing any of the options only closes the popup; no choice is kept.
  const languages = (close: Close) => [
    { title: 'Audio', options: ['English', 'Thai', 'Hebrew'].map((text) => ({ text, onPress: close })) },
  ];
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
      <Opens name="Nest">
        {(close) => (
          <Dialog name="popup" onClose={close}>
            <Opens name="Nested" fate={fateOf(50)}>
              {(closeNested) => <Dialog name="nested popup" onClose={closeNested} />}
            </Opens>
            <Opens name="Beneath">
              {(closeLow) => <Dialog name="low popup" layerPriority={ModalLow} onClose={closeLow} />}
            </Opens>
            <Kind name="input" fate={fateOf(51)} style={{ alignSelf: 'stretch' }}>
              <FocusableTextInput disabled={fateOf(51) === 'disabled'} />
            </Kind>
          </Dialog>
        )}
      </Opens>
      <Opens name="Lazy" fate={fateOf(52)}>
        {(close) => <LateDialog onClose={close} />}
      </Opens>
      <Opens name="Select" fate={fateOf(53)}>
        {(close) => <ModalSelect title="Season" options={SEASONS} value={7} onChange={close} onClose={close} />}
      </Opens>
      <Opens name="Audio" fate={fateOf(54)}>
        {(close) => (
          <SelectionPopup visible sections={languages(close)} popupProps={{ testID: 'selection' }} onClose={close} />
        )}
      </Opens>
      <Opens name="Toast">{(close) => <Toast toastConfig={TOAST} duration={300} onClose={close} />}</Opens>
      {isUnasked(55) && <Dialog name="emergency popup" layerPriority={Emergency} onClose={dismiss} />}
      {isUnasked(56) && <Dialog name="high popup" layerPriority={ModalHigh} onClose={dismiss} />}
      {isUnasked(57) && <Dialog name="low popup" layerPriority={ModalLow} onClose={dismiss} />}
    </View>
  );
}
