// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { ContentSlider } from './ContentSlider';

// Only `isTV` is replaced, because the slider makes room for a keyboard on televisions alone; the
// other flags stay real.
vi.mock('../../../platform/flags', async (original) => ({ ...(await original<object>()), isTV: true }));

/**
 * jsdom lays nothing out, so sizes and rectangles are given by hand. `getTop` is a function so
 * that a test can move a box after creating it. Both widths are 100, which makes the slider's
 * scale 1.
 */
function createBox(parent: HTMLElement, height: number, getTop = () => 0): HTMLElement {
  const box = parent.appendChild(document.createElement('div'));
  box.getBoundingClientRect = () => new DOMRect(0, getTop(), 100, height);
  const length = { value: height };
  return Object.defineProperties(box, { offsetWidth: { value: 100 }, offsetHeight: length, clientHeight: length });
}

it.each([
  { what: 'follows the focused element when that is pushed out of sight', scrollTo: undefined, offset: 900 },
  { what: 'stays where the viewer has scrolled it', scrollTo: 50, offset: 50 },
])('a sliding view $what', ({ scrollTo, offset }) => {
  let top = 300;
  const viewport = createBox(document.body, 100);
  const content = createBox(viewport, 2000);
  const element = Object.assign(
    createBox(content, 100, () => top),
    { tabIndex: 0 },
  );
  const setting = { viewport, content, thumb: null, horizontal: false, isRtl: false, onMove() {} };
  const slider = new ContentSlider(() => setting);
  element.focus();
  slider.reveal(element, false);
  // A direct move makes the slider forget the element it followed, so the later refit keeps 50.
  if (scrollTo) slider.moveTo(scrollTo, false);

  // The element is as high as the viewport, 100, so only an offset of 900 shows it whole.
  top = 900;
  slider.refit();
  expect(slider.getExtent().offset).toBe(offset);
});

it("leaves a television's keyboard the lower half of the screen, for as long as a field is edited", () => {
  vi.stubGlobal('innerWidth', 1920);
  vi.stubGlobal('innerHeight', 1080);
  const viewport = createBox(document.body, 1080);
  const content = createBox(viewport, 1080);
  const frame = createBox(content, 80, () => 700);
  const input = frame.appendChild(document.createElement('input'));
  const setting = { viewport, content, thumb: null, horizontal: false, isRtl: false, onMove() {} };
  const slider = new ContentSlider(() => setting);
  // Answers the top of the field as seen in the viewport, after the slider has revealed it.
  const showField = () => {
    slider.reveal(frame, false);
    return 700 - slider.getExtent().offset;
  };
  input.focus();
  // Half of 1080 is 540, and the frame is 80 high, so its top has to lie above 460 to clear the
  // keyboard.
  expect(showField()).toBeLessThan(540 - 80);
  input.blur();
  // Without the keyboard, content and viewport are both 1080 high, so the offset returns to 0.
  expect(showField()).toBe(700);
});
