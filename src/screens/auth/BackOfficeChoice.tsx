/*
 * Decides whether the sign-in form offers a choice of back offices, and brings in the component
 * for it.
 */
import { useState } from 'react';
import type { MWError } from '../../core/errors';
import { mw } from '../../core/mw';
import { loadAllTexts } from '../../i18n/translationLoader';
import { environment } from '../../platform/environment';
import { KnownVarsValues } from '../../platform/KnownVarsValues';
import { zorvanExtra } from '../../ui/kit/zorvanExtra';
import { isBackOfficeOfflineError } from './loginErrors';

/**
 * The component is handed over after both have arrived, so it isn't drawn before its texts are
 * there.
 */
const BackOfficeSelect = zorvanExtra(async () => {
  const [chunk] = await Promise.all([import('../settings/developer/BackOfficeSelect'), loadAllTexts()]);
  return chunk.BackOfficeSelect;
});

/** Where there are several: in a build for testers, and for everybody once the present one has not answered. */
export function BackOfficeChoice({ error }: { readonly error?: MWError }) {
  const [hasBeenOffline, setHasBeenOffline] = useState(false);
  // Setting state while drawing is allowed here because the flag itself stops a second time. It
  // outlasts the error, so the choice stays when the next attempt clears that.
  if (!hasBeenOffline && isBackOfficeOfflineError(error)) setHasBeenOffline(true);
  const isOffered = hasBeenOffline || environment.getBoolean(KnownVarsValues.SelectableBO);
  return isOffered && mw.configuration.selectableBackOffices.length > 0 && <BackOfficeSelect />;
}
