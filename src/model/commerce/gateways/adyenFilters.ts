import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type {
  AdyenCardBrandFilter,
  AdyenPaymentMethod,
  AdyenPaymentMethodFilter,
  AdyenStoredPaymentMethod,
  AdyenStoredPaymentMethodFilter,
} from './adyenTypes';
import { AdyenPaymentMethodType } from './adyenTypes';

export function isAdyenStoredPaymentMethodFilter(
  filter: AdyenPaymentMethodFilter,
): filter is AdyenStoredPaymentMethodFilter {
  return 'storedPaymentMethodId' in filter && filter.storedPaymentMethodId != null;
}

export function isAdyenCardBrandFilter(filter: AdyenPaymentMethodFilter): filter is AdyenCardBrandFilter {
  return 'cardBrand' in filter && filter.cardBrand != null;
}

/** The cards of that brand, as copies that name no other. Fails when there is none. */
export function filterPaymentMethodsByCardBrand(
  methods: readonly AdyenPaymentMethod[],
  brand: string,
): AdyenPaymentMethod[] {
  const cards = methods.filter(({ type, brands }) => type === AdyenPaymentMethodType.Card && brands?.includes(brand));
  if (cards.length === 0) throw nothingLeft(`No cards found for allowed brand ${brand}`);
  return cards.map((card) => ({ ...card, brands: [brand] }));
}

/** Fails when there is none. */
export function filterPaymentMethodsByTypes(
  methods: readonly AdyenPaymentMethod[],
  types: readonly string[],
): AdyenPaymentMethod[] {
  const allowed = methods.filter(({ type }) => types.includes(type));
  if (allowed.length === 0) throw nothingLeft(`Allowed payment method types '${types.join(',')}' not found`);
  return allowed;
}

export function filterStoredPaymentMethodsByCardBrand(
  methods: readonly AdyenStoredPaymentMethod[],
  brand: string,
): AdyenStoredPaymentMethod[] {
  return methods.filter((method) => method.type === AdyenPaymentMethodType.Card && method.brand === brand);
}

/** A list of one. Fails when there is none. */
export function filterStoredPaymentMethodsById(
  methods: readonly AdyenStoredPaymentMethod[],
  id: string,
): AdyenStoredPaymentMethod[] {
  const allowed = methods.find((method) => method.id === id);
  if (!allowed) throw nothingLeft(`Allowed stored payment method with id '${id}' not found`);
  return [allowed];
}

export function filterStoredPaymentMethodsByTypes(
  methods: readonly AdyenStoredPaymentMethod[],
  types: readonly string[],
): AdyenStoredPaymentMethod[] {
  return methods.filter(({ type }) => types.includes(type));
}

function nothingLeft(message: string): MWError {
  return new MWError(MWErrorType.UnknownError, message);
}
