// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { loadAllTexts } from '../../i18n/translationLoader';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { speakEnglish } from '../../testing/modalStage';
import { render, screen } from '../../testing/render';
import { QuotaBar } from './QuotaBar';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

it.each([
  { available: 240, remaining: 240, texts: ['0 h', '4 h'], isLow: false },
  { available: 240, remaining: 48, texts: ['3 h', '4 h'], isLow: false },
  { available: 240, remaining: 40, texts: ['3 h', '4 h'], isLow: true },
  { available: 240, remaining: 300, texts: ['0 h', '4 h'], isLow: false },
  { available: 0, remaining: 0, texts: ['0 h', '0 h'], isLow: false },
])('with $remaining of $available minutes left says $texts', ({ available, remaining, texts, isLow }) => {
  render(<QuotaBar quota={{ available, remaining }} />);
  expect(screen.getAllByText(/ h$/).map(({ textContent }) => textContent)).toEqual(texts);
  expect(screen.queryByTestId('quota_low') !== null).toBe(isLow);
});
