import { useEffect, useState } from 'react';
import { loadAllTexts } from '../../i18n/translationLoader';
import { nativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';
import { zorvanExtra } from '../../ui/kit/zorvanExtra';
import { listenForKeyRun } from './listenForKeyRun';

const DeveloperModeDialog = zorvanExtra(async () => {
  const [chunk] = await Promise.all([import('./DeveloperModeDialog'), loadAllTexts()]);
  return chunk.DeveloperModeDialog;
});

/** No menu leads to it: it opens after a row of presses of Play/Pause. Phones have the same in their settings. */
export function DeveloperModePopup() {
  const [isOpen, setIsOpen] = useState(false);
  useEffect(() => {
    if (!isOpen) return listenForKeyRun(nativeActionEmitter, () => setIsOpen(true));
  }, [isOpen]);
  return isOpen && <DeveloperModeDialog onClose={() => setIsOpen(false)} />;
}
