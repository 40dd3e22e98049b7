import { mw } from '../../../core/mw';
import { GTMEvent } from '../../../platform/advertising';
import type { CheckoutReturnParams } from '../../../ui/frame/navigation/AppRouteParams';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import type { RegistrationFormStep } from './createStageSteps';
import type { RegistrationCallbacks } from './registrationCallbacks';

const PackageStage = zorvanLazy(async () => (await import('./package/PackageStage')).PackageStage);

interface Options extends Pick<RegistrationCallbacks, 'onClose' | 'onUnexpectedError'> {
  readonly returned: CheckoutReturnParams;
  readonly finish: () => Promise<void>;
}

/** It counts as one step, since the viewer does one thing: what the payment needs, and its result, belong to it. */
export function createPackageStep({ returned, finish, onClose, onUnexpectedError }: Options): RegistrationFormStep {
  return {
    eventName: mw.configuration.gtmEventNamePrefix + GTMEvent.SelectPackage,
    isWide: true,
    back: 'out',
    submit: async () => {
      await finish();
      return true;
    },
    render: ({ onNext }) => (
      <PackageStage returned={returned} onDone={onNext} onCancel={onClose} onFailure={onUnexpectedError} />
    ),
  };
}
