import type { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Translate } from '../../../i18n/i18n';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { ErrorRecord } from '../../../ui/kit/modal/describeError';

const REFUSALS = new Map<MWErrorType, 'tooManyDeviceSwapsPopup' | 'deviceRemovalLimitPopup' | 'incorrectPinPopup'>([
  [MWErrorType.TooManyDeviceSwaps, 'tooManyDeviceSwapsPopup'],
  [MWErrorType.DeviceRemovalLimitExceededException, 'deviceRemovalLimitPopup'],
  [MWErrorType.IncorrectPin, 'incorrectPinPopup'],
]);

export function describeRemovalError(mwError: MWError, t: Translate): ErrorRecord<string> {
  const family = REFUSALS.get(mwError.type) ?? 'settings.deleteDevicesErrorPopup';
  const icon = mwError.type === MWErrorType.DeviceRemovalLimitExceededException ? IconType.ErrorLimitation : undefined;
  return { mwError, icon, title: t(`${family}.title`), message: t(`${family}.message`) };
}
