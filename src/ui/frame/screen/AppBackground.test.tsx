// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { ImageRole } from '../../../model/pictures/Picture';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { act, render, screen } from '../../../testing/render';
import { ScreenFocusContext } from '../../foundation/navigation/useIsScreenFocused';
import { StylesUpdater } from '../../foundation/theme/StylesUpdater';
import { AppBackground } from './AppBackground';
import { useScreenBackground } from './screenBackground';
// Loaded by now, however busy the machine is.
import './BackgroundPainting';

const PICTURE = { pictureUrl: 'https://pictures.test/2.jpg' };

function ScreenWithPicture() {
  useScreenBackground(PICTURE);
  return null;
}

beforeEach(() => {
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null);
});

it("shows the gradient and the picture of the operator's styling while it has them", async () => {
  bindFakeMiddleware({ cms: { stylingApplied: async () => {} } });
  let revision = 0;
  const publish = async (styling: Record<string, object>, images = {}) => {
    const change = { brand: 'brand', version: '5', revision: String(++revision), styling, images };
    await act(async () => StylesUpdater.update(change as Parameters<typeof StylesUpdater.update>[0]));
  };
  const gradient2 = { start: '#101040', stop: '#000000' };
  const { container } = render(<AppBackground />);
  expect(container.childElementCount).toBe(0);

  await publish({ gradient2 });
  expect((await screen.findByTestId('app_background')).querySelector('img')).toBeNull();
  await publish({ gradient2 }, { [ImageRole.BackgroundHorizontal]: 'https://pictures.test/1.jpg' });
  expect(container.querySelector('img')?.src).toBe('https://pictures.test/1.jpg');
  await publish({});
  expect(container.childElementCount).toBe(0);
});

it("shows a screen's own picture only while that screen is in front", () => {
  const draw = (isInFront: boolean) => (
    <>
      <AppBackground />
      <ScreenFocusContext value={isInFront}>
        <ScreenWithPicture />
      </ScreenFocusContext>
    </>
  );
  const { container, rerender } = render(draw(true));
  expect(container.querySelector('img')?.src).toBe(PICTURE.pictureUrl);
  rerender(draw(false));
  expect(container.querySelector('img')).toBeNull();
});
