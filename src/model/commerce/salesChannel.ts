import { isAmazonFireTV } from '../../platform/flags';
import { SalesChannel } from './paymentTypes';

export function getSupportedSalesChannel(): SalesChannel {
  return isAmazonFireTV ? SalesChannel.Amazon : SalesChannel.GooglePlay;
}
