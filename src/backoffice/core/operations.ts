import type { BackOfficeAdapter, BackOfficeOperations } from './BackOfficeAdapter';

/** Is there only for the compiler, to which an operation is either offered or left out. */
type Without<Names extends PropertyKey> = { readonly [Name in Names]?: never };

/**
 * What an adapter offers of an interface of `adapter/`: all but what it names as left out, which `BaseAdapter` refuses.
 * `this` is the adapter.
 */
export type OperationsOf<Adapter, Interface, LeftOut extends keyof Interface> = Omit<Interface, LeftOut> &
  Without<LeftOut> &
  ThisType<Adapter>;

/** Stands in for the operations of interfaces that a back office has nothing of. */
export function nothingOf<Interface>(): Without<keyof Interface> {
  return {};
}

/** Doesn't compile before every operation of a back office is among them, if only as left out. */
export function addOperations<Offered>(
  { prototype }: { readonly prototype: BackOfficeAdapter },
  operations: Offered & Readonly<Record<Exclude<keyof BackOfficeOperations, keyof Offered>, never>>,
): void {
  Object.assign(prototype, operations);
}
