// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { UIEvent } from '../../../backoffice/core/RootReporter';
import { retype } from '../../../backoffice/core/retype';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { ActionDialog } from './ActionDialog';

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  await loadAllTexts();
});

it.each([
  { error: new MWError(MWErrorType.HttpForbidden), told: /^Not cancelled$/ },
  { error: retype(new MWError(MWErrorType.HttpTimeout), MWErrorType.UnknownError), told: /lost on the way/ },
])('tells what came of it, also in the reports, and a lost answer is no refusal: %#', async ({ error, told }) => {
  const report = vi.spyOn(boProxy.reporter, 'notifyUIEvent');
  const run = () => Promise.reject(error);
  const texts = { message: 'Cancel it?', positiveLabel: 'Yes', failure: 'Not cancelled' };
  renderWithModals(<ActionDialog {...texts} run={run} onEnd={() => {}} />);
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Yes' })));
  expect(screen.getByText(told)).toBeTruthy();
  const { type: errorType } = error;
  expect(report.mock.calls).toEqual([[UIEvent.ErrorShown, { message: expect.stringMatching(told), errorType }]]);
});
