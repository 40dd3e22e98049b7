/*
 * Sends each row's own address through `matchEndpoint`, which returns the first row that fits, and
 * expects that row back.
 */
import { expect, it } from 'vitest';
import { BackOfficeEndpoints } from '../backOffice/call';
import { TENANT } from '../deployment';
import { matchEndpoint } from './endpointRouting';

it('has no row of the back office that an earlier one hides', () => {
  const request = { query: new URLSearchParams(), headers: {}, body: '' };
  for (const [name, { api, method, path }] of Object.entries(BackOfficeEndpoints)) {
    // Placeholders stay in the path, as a parameter takes any segment that isn't empty.
    const match = matchEndpoint(BackOfficeEndpoints, { ...request, method, path: `/${api}/${TENANT}/${path}` });
    expect(match?.name).toBe(name);
  }
});
