import { addForceLTRUnicode } from '../../i18n/directionalUnicode';
import type { CardDisplayData, CustomerPaymentMethod } from '../../model/commerce/CustomerPaymentMethod';

interface NamedCard {
  readonly displayData?: Pick<CardDisplayData, 'brand' | 'lastFourDigits'>;
}

/** "Visa ****1234" */
export function describeCard({ displayData }: NamedCard, capitalize: (text: string) => string): string {
  return displayData ? addForceLTRUnicode(`${capitalize(displayData.brand)} ****${displayData.lastFourDigits}`) : '';
}

export function describeExpiry({ displayData }: CustomerPaymentMethod, label: string): string | undefined {
  return displayData && `${label}: ${displayData.expiryMonth}/${displayData.expiryYear}`;
}
