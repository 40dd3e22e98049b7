import { useEffect, useRef } from 'react';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { platformServices } from '../../../platform/platformServices';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { UnexpectedErrorPopup } from '../../../ui/kit/modal/UnexpectedErrorPopup';
import type { RegistrationOutcome } from './registrationPage';
import { prepareRegistrationPage, readRegistrationOutcome } from './registrationPage';

interface Props {
  readonly url: string;
  /** Called once: what a page says after that no longer counts. */
  readonly onOutcome: (outcome: RegistrationOutcome) => void;
  readonly onError: (error: unknown) => void;
}

/** The operator's own page for new accounts. Browsers have no place for it. */
export function ExternalRegistration({ url, onOutcome, onError }: Props) {
  const container = useRef<HTMLElement>(null);
  const isOver = useRef(false);
  const { webViews } = platformServices;

  const end = useFunction((tell: () => void) => {
    if (isOver.current) return;
    isOver.current = true;
    tell();
  });
  const receive = useFunction((message: string) => {
    try {
      const outcome = readRegistrationOutcome(message);
      end(() => onOutcome(outcome));
    } catch (error) {
      end(() => onError(error));
    }
  });
  const fail = useFunction((description: string) =>
    end(() => onError(new MWError(MWErrorType.UnknownError, description))),
  );

  useEffect(() => {
    if (!container.current) return;
    const page = prepareRegistrationPage(url);
    return webViews?.show(container.current, { ...page, onMessage: receive, onFailed: fail });
  }, [url, receive, fail]);

  if (!webViews) return <UnexpectedErrorPopup onClose={() => onOutcome({ kind: 'cancelled' })} />;
  return <View ref={container} style={defaultStyles.view} />;
}
