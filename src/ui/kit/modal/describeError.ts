import type { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Translate } from '../../../i18n/i18n';
import { IconType } from '../icon/IconType';

export interface ErrorRecord<Message = string | readonly string[]> {
  readonly mwError?: MWError;
  readonly icon?: IconType;
  readonly title?: string;
  readonly subtitle?: string;
  /** Left out where the title says it all. */
  readonly message?: Message;
  readonly actionsVisible?: boolean;
}

/** A lost connection reads the same everywhere, whatever it has made fail, unless it is among `handledTypes`. */
export function describeError<Message>(
  { mwError, ...texts }: ErrorRecord<Message>,
  t: Translate,
  handledTypes?: readonly MWErrorType[],
): Omit<ErrorRecord<Message | string>, 'mwError'> {
  if (mwError?.type === MWErrorType.NetworkNoConnection && !handledTypes?.includes(mwError.type)) {
    return {
      icon: IconType.ErrorInternetConnection,
      title: t('common.noInternetConnectionTitle'),
      subtitle: t('common.errorCode', { errorCode: mwError.type }),
      message: t('common.noInternetConnectionMessage'),
    };
  }
  return { ...texts, title: texts.title || t('common.error') };
}
