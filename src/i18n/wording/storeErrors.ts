import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { IAPError, IAPErrorCode } from '../../platform/applicationStore';
import type { Translate } from '../i18n';
import type { PurchaseErrorTexts } from './purchaseErrors';

const { AlreadyOwned, NetworkError, RemoteError, ServiceError, ItemUnavailable, DeveloperError, Unknown } =
  IAPErrorCode;

/** Nothing for what has to do with no application store. */
export function describeStoreError(t: Translate, error: unknown): PurchaseErrorTexts | undefined {
  if (error instanceof IAPError) return { title: t('common.error'), message: getIAPErrorMessage(t, error) };
  const problem = nameProblem(MWError.cast(error)?.type);
  return (
    problem && {
      title: t(`subscription.externalSubscription.${problem}.title`),
      message: t(`subscription.externalSubscription.${problem}.message`),
    }
  );
}

function nameProblem(type: MWErrorType | undefined) {
  switch (type) {
    case MWErrorType.SubscriptionAlreadyPurchased:
      return 'alreadyPurchased';
    case MWErrorType.ExternalSubscriptionAlreadyLinked:
      return 'alreadyLinked';
    case MWErrorType.ExternalSubscriptionIsOutdated:
      return 'notFound';
    default:
      return undefined;
  }
}

function getIAPErrorMessage(t: Translate, { errorCode }: IAPError): string {
  switch (errorCode) {
    case AlreadyOwned:
      return t('subscription.iap.alreadyPurchased');
    case NetworkError:
      return t('common.noInternetConnectionMessage');
    case RemoteError:
    case ServiceError:
      return t('subscription.iap.remoteError');
    case ItemUnavailable:
      return t('subscription.iap.itemUnavailable');
    case DeveloperError:
      return t('subscription.iap.developerError');
    case Unknown:
      return t('subscription.iap.unknownError');
    default:
      return t('common.errorCode', { errorCode });
  }
}
