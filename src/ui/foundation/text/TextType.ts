import { textEntries } from './textEntries';

export type TextTypeName = keyof typeof textEntries;

/** The role of a text, such as "swimlane-title" for `TextType.SwimlaneTitle`. */
export type TextType = string & { readonly brand: 'TextType' };

const KEEPS_CAMEL_CASE = /^(PaymentProduct|GuardTime)/;

const IRREGULAR_VALUES: { readonly [Name in TextTypeName]?: string } = {
  EmptyPVRMessage: 'empty-pvr-message',
  PpvPaywallPiG: 'ppv-paywall-pig',
  OrderDetailRowValue: 'order-details-row-value',
};

function valueOfName(name: string): string {
  const camelCase = name.charAt(0).toLowerCase() + name.slice(1);
  if (KEEPS_CAMEL_CASE.test(name)) return camelCase;
  const hyphenated = camelCase.replace(/[A-Z]/g, '-$&').toLowerCase();
  return IRREGULAR_VALUES[name as TextTypeName] ?? hyphenated.replace('password-trigger', 'password');
}

/** Derived from the table: an `enum` beside it would make every start load each name three times. */
export const TextType = Object.fromEntries(
  Object.keys(textEntries).map((name) => [name, valueOfName(name)]),
) as Readonly<Record<TextTypeName, TextType>>;
