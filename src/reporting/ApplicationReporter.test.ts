import { beforeEach, expect, it, vi } from 'vitest';
import { boProxy } from '../backoffice/core/boProxy';
import type { UIReport } from '../backoffice/core/RootReporter';
import { UIEvent } from '../backoffice/core/RootReporter';
import type { SSOAdapter } from '../backoffice/core/sso/SSOAdapter';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import type { Runs } from '../platform/runs';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { ApplicationReporter } from './ApplicationReporter';

beforeEach(() => void bindFakePlatform());

async function signIn(id: string, isAnonymous = false) {
  const sso = { getIdentity: () => ({ id }), getUserDetails: () => ({ name: `${id}'s name` }) };
  vi.spyOn(boProxy, 'sso', 'get').mockReturnValue(sso as SSOAdapter);
  bindFakeMiddleware({
    configuration: { isDeviceCapabilitesReportingEnabled: false },
    customer: { isAnonymous, currentProfile: { id: `${id}-profile`, uiLanguage: 'he' } as never },
    language: { uiLanguage: 'en' },
  });
  const reporter = new ApplicationReporter();
  await reporter.initialize();
  await reporter.handleLoginEvent();
  return reporter;
}

it('counts a visit once for each account in turn, and each one of a guest, who has no name', async () => {
  for (const id of ['noa', 'noa', 'dan', 'noa']) await signIn(id);
  await signIn('guest', true);
  const events = await (await signIn('guest', true)).fetchEvents();

  const visit = (id: string) => ({ uiLanguage: 'he', username: `${id}'s name`, clientId: id });
  const guest = { uiLanguage: 'he' };
  expect(events.map(({ data }) => data)).toEqual([visit('noa'), visit('dan'), visit('noa'), guest, guest]);
});

it('tells of a failed sign-in without saying whose, since another viewer may have come meanwhile', async () => {
  const reporter = await signIn('eva');
  const error = new MWError(MWErrorType.HttpTimeout);
  reporter.handleUIEvent({ name: UIEvent.LoginFailed, payload: { error } } as UIReport);
  await vi.waitFor(async () => expect(await reporter.fetchEvents()).toHaveLength(2));

  const [, failure] = await reporter.fetchEvents();
  expect(failure).toMatchObject({ appEventType: '003', profileId: '', data: { errorCode: MWErrorType.HttpTimeout } });
  expect(JSON.stringify(failure)).not.toContain('eva');
});

it('leaves to another page what happened there, until that page is gone', async () => {
  const living = new Set(['here', 'there']);
  const pages = ['there', 'here'];
  const loadRuns = async () => ({ id: pages.shift(), fetchLiving: async () => living }) as Partial<Runs> as Runs;
  bindFakePlatform({ loadRuns });
  const there = await signIn('ida');
  const here = await signIn('uri');
  const readNames = async (page: ApplicationReporter) => (await page.fetchEvents()).map(({ data }) => data?.clientId);
  expect([await readNames(there), await readNames(here)]).toEqual([['ida'], ['uri']]);

  living.delete('there');
  expect(await readNames(here)).toEqual(['ida', 'uri']);
});
