// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { loadAllTexts, loadFallbackTranslation } from '../../../i18n/translationLoader';
import { TitleObject } from '../../../model/media/TitleObject';
import { render } from '../../../testing/render';
import { BannerButtons } from './BannerButtons';
import { PromotionalBannerAction } from './bannerActions';

beforeAll(() => loadAllTexts().then(loadFallbackTranslation));

it.each([
  { bookmark: 0, text: 'Watch' },
  { bookmark: 2700, text: 'Resume' },
])('a film that was left at second $bookmark offers "$text"', ({ bookmark, text }) => {
  const film = Object.assign(new TitleObject('film', 'Harbour'), { bookmark });
  const actions = [PromotionalBannerAction.StartTitlePlayback];
  const { container } = render(<BannerButtons media={film} actions={actions} onPress={() => {}} />);
  expect(container.textContent).toBe(text);
});
