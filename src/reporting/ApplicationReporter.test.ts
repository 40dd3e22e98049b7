import { beforeEach, expect, it, vi } from 'vitest';
import { boProxy } from '../backoffice/core/boProxy';
import { UIEvent } from '../backoffice/core/RootReporter';
import type { SSOAdapter } from '../backoffice/core/sso/SSOAdapter';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { FakePages } from '../testing/FakePages';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { tellReporter } from '../testing/tellReporter';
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

/** As the sender does. */
async function takeEvents({ events }: ApplicationReporter) {
  const ready = await events.fetchReady();
  await events.remove(ready);
  return ready.map(({ data }) => data);
}

it('counts a visit once for each account in turn, and each one of a guest, who has no name', async () => {
  const visits = [];
  for (const id of ['noa', 'noa', 'dan', 'noa']) visits.push(...(await takeEvents(await signIn(id))));
  for (const id of ['guest', 'guest']) visits.push(...(await takeEvents(await signIn(id, true))));

  const visit = (id: string) => ({ uiLanguage: 'he', username: `${id}'s name`, clientId: id });
  const guest = { uiLanguage: 'he' };
  expect(visits).toEqual([visit('noa'), visit('dan'), visit('noa'), guest, guest]);
});

it('tells of a failed sign-in without saying whose, since another viewer may have come meanwhile', async () => {
  const reporter = await signIn('eva');
  const error = new MWError(MWErrorType.HttpTimeout);
  tellReporter(reporter, UIEvent.LoginFailed, { error });
  await vi.waitFor(async () => expect(await reporter.events.fetchReady()).toHaveLength(2));

  const [, failure] = await reporter.events.fetchReady();
  expect(failure).toMatchObject({ appEventType: '003', profileId: '', data: { errorCode: MWErrorType.HttpTimeout } });
  expect(JSON.stringify(failure)).not.toContain('eva');
});

it('leaves to another page what happened there, until that page is gone', async () => {
  const pages = new FakePages();
  bindFakePlatform({ loadRuns: pages.loadRuns });
  pages.open('there');
  const there = await signIn('ida');
  tellReporter(there, UIEvent.InactivityPopupAppeared);
  await there.events.save();
  pages.open('here');
  const here = await signIn('ida');
  expect(await here.events.fetchReady()).toEqual([]);

  pages.kill('there');
  expect(await here.events.fetchReady()).toHaveLength(2);
});
