import { addForceLTRUnicode } from '../../../i18n/directionalUnicode';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';

/** "Visa ****1234" */
export function describeCard({ displayData }: CustomerPaymentMethod, capitalize: (text: string) => string): string {
  return displayData ? addForceLTRUnicode(`${capitalize(displayData.brand)} ****${displayData.lastFourDigits}`) : '';
}

export function describeExpiry({ displayData }: CustomerPaymentMethod, label: string): string | undefined {
  return displayData && `${label}: ${displayData.expiryMonth}/${displayData.expiryYear}`;
}
