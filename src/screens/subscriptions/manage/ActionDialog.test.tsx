// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { retype } from '../../../backoffice/core/retype';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { ActionDialog } from './ActionDialog';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

it.each([
  { error: new MWError(MWErrorType.HttpForbidden), told: /^Not cancelled$/ },
  { error: retype(new MWError(MWErrorType.HttpTimeout), MWErrorType.UnknownError), told: /lost on the way/ },
])('a lost answer is no refusal: %#', async ({ error, told }) => {
  const run = () => Promise.reject(error);
  const texts = { message: 'Cancel it?', positiveLabel: 'Yes', failure: 'Not cancelled' };
  renderWithModals(<ActionDialog {...texts} run={run} onEnd={() => {}} />);
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Yes' })));
  expect(screen.getByText(told)).toBeTruthy();
});
