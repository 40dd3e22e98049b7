import { useSyncExternalStore } from 'react';

/** What is shown. It stands after the "#", so that another story needs no new page. */
export interface Address {
  readonly group?: string;
  /** By default the group's first. */
  readonly story?: string;
  readonly dir?: string;
  /** By default English, or Hebrew from right to left. */
  readonly language?: string;
  /** When present, the story is shown without the gallery's own controls. */
  readonly bare?: string;
}

declare global {
  interface Window {
    /** For the programs that walk through the stories. */
    gallery: { readonly groupNames: readonly string[]; loadStoryNames(group: string): Promise<string[]> };
  }
}

export function getAddress(): Address {
  return Object.fromEntries(new URLSearchParams(location.hash.slice(1)));
}

export function changeAddress(change: Address): void {
  const entries = Object.entries({ ...getAddress(), ...change }).filter(([, value]) => value !== undefined);
  location.hash = new URLSearchParams(entries).toString();
}

export function onAddressChange(listener: () => void): () => void {
  window.addEventListener('hashchange', listener);
  return () => window.removeEventListener('hashchange', listener);
}

export function useAddress(): Address {
  useSyncExternalStore(onAddressChange, () => location.hash);
  return getAddress();
}
