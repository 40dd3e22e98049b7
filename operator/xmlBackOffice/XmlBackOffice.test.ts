/*
 * Sends real HTTP requests to the XML back office and checks that its refusals arrive in its own
 * format. The first fails on its token, the second on an error the operator's control has been
 * told to cause for that query.
 */
import { expect, it } from 'vitest';
import { Visitor } from '../testing/Visitor';

const CHANNELS = '<Request><RootRelationQuery relationName="Channels"/></Request>';

it('refuses in its own words, by the names of its queries', async () => {
  const visitor = await Visitor.signedIn({ backOffice: 'Vrx7' });
  const { control } = visitor.operator;
  const { BOType, BOURL } = visitor.environment;
  expect(BOType).toBe('Vrx7');
  const send = async (token: string) => {
    const headers = { authorization: `KelvToken token="${token}" class="personal"` };
    const response = await fetch(`${BOURL}/`, { method: 'POST', headers, body: CHANNELS });
    return [response.status, response.headers.get('www-authenticate'), (await response.json()).Error.InternalError];
  };

  expect(await send('unknown')).toEqual([401, 'KelvToken', 'ESsoError']);
  const errorCode = 'ECommon.InvalidAlias';
  // The status stays 200 and the failure is in the body alone, so a client that looks only at the
  // status would take it for a success.
  await control.cause({ kind: 'status', status: 200, errorCode, service: 'quorin', endpoint: 'Channels' });
  expect(await send(visitor.accessToken)).toEqual([200, null, errorCode]);
  // Both requests count, including the one refused with 401.
  expect(await control.fetchRequests({ service: 'quorin', endpoint: 'Channels' })).toHaveLength(2);
  await expect(control.cause({ kind: 'hang', service: 'quorin', endpoint: 'getPage' })).rejects.toThrow('endpoint');
});
