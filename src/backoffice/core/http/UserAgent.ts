import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { deviceInfo } from '../../../platform/deviceInfo';
import { defaultBuildTag, environment } from '../../../platform/environment';
import { isTV } from '../../../platform/flags';
import { KnownVarsValues } from '../../../platform/KnownVarsValues';

let text: string | undefined;

export const UserAgent = {
  /** "Zorvan/1.2.3 (Maker Model; Android 11; STB; release)". Empty where the platform's own is to be sent. */
  get value(): string {
    if (!mw.configuration.isOverwriteUserAgentEnabled) return '';
    text ??= describeClient();
    return text;
  },
};

function describeClient(): string {
  const parts = [
    `${deviceInfo.getManufacturer()} ${deviceInfo.getModel()}`,
    `${deviceInfo.getSystemName()} ${deviceInfo.getSystemVersion()}`,
    isTV ? 'STB' : 'mobile',
    'release',
  ];
  const description = `Zorvan/${environment.getString(KnownVarsValues.BuildTag, defaultBuildTag)} (${parts.join('; ')})`;
  Log.debug('UserAgent.native', description);
  return description;
}
