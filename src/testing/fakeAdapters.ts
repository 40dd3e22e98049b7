import { vi } from 'vitest';
import type { BackOfficeAdapter } from '../backoffice/core/BackOfficeAdapter';
import { boProxy } from '../backoffice/core/boProxy';
import type { SSOAdapter } from '../backoffice/core/sso/SSOAdapter';

/** Until the test ends, `boProxy` answers adapters that have only these operations. */
export function bindFakeAdapters(bo: Partial<BackOfficeAdapter>, sso: Partial<SSOAdapter> = {}): void {
  vi.spyOn(boProxy, 'bo', 'get').mockReturnValue(bo as BackOfficeAdapter);
  vi.spyOn(boProxy, 'sso', 'get').mockReturnValue(sso as SSOAdapter);
}
