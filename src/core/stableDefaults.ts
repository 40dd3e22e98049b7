// A default that is written in place is a new value at each render, and wakes everything that depends on it.

export const emptyObject: Readonly<Record<string, never>> = Object.freeze({});

export function doNothing(): void {}

export async function doNothingAsync(): Promise<void> {}

export function returnFalse(): boolean {
  return false;
}
