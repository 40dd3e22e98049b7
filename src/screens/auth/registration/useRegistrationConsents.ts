import { useState } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { ConsentDefinition } from '../../../model/account/customer';
import { ConsentType } from '../../../model/account/customer';
import { ConsentsSortPredicates } from '../../../services/customer/consents';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import type { ConsentStates } from '../../../ui/frame/form/fields/FormConsentsSection';

const ASKED: readonly ConsentType[] = [ConsentType.Mandatory, ConsentType.Optional];

/** Without `consents` until they are loaded. */
export function useRegistrationConsents(isNeeded: boolean, onFailed: (error: unknown) => void) {
  const [consents, setConsents] = useState<ConsentStates>();
  const safeAwait = useSafeAwait();

  useEffectOnce(() => {
    if (!isNeeded) return;
    safeAwait(mw.customer.getConsents(ConsentsSortPredicates.byTypeAndTitle(ConsentType.Optional), false)).then(
      (all) => {
        const asked = all.filter(({ type }) => ASKED.includes(type));
        setConsents(new Map(asked.map((consent) => [consent, consent.isDefaultChecked])));
      },
      (error: unknown) => {
        Log.error('CreateAccountStage', 'Failed to load consents - got error', error);
        onFailed(error);
      },
    );
  });

  const answer = (consent: ConsentDefinition, isAccepted: boolean) =>
    setConsents((states) => new Map(states).set(consent, isAccepted));
  const isMissing = [...(consents ?? [])].some(
    ([{ type }, isAccepted]) => type === ConsentType.Mandatory && !isAccepted,
  );
  return { consents, answer, isMissing };
}
