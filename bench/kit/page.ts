/**
 * Fills `items` with plain focusable elements and moves the focus among them with the up and down
 * arrows. The address's hash picks a grid of 60 items for `story=Buttons`, otherwise a list of
 * 200.
 */
const ROW_HEIGHT = 120;

const isGrid = new URLSearchParams(location.hash.slice(1)).get('story') === 'Buttons';
const columns = isGrid ? 6 : 1;
const steps: Record<string, number> = { ArrowUp: -columns, ArrowDown: columns };

const holder = document.getElementById('items') as HTMLElement;
holder.classList.toggle('list', !isGrid);
const items = Array.from({ length: isGrid ? 60 : 200 }, (_, number) =>
  holder.appendChild(Object.assign(document.createElement('div'), { textContent: `item ${number}`, tabIndex: 0 })),
);
let focused = 0;

/** Like the kit, it lets the browser's focus follow, and jumps under a held key. */
function focus(index: number): void {
  // Beyond either end there is no item, so the focus stays put: in the grid, up from item 3 asks
  // for -3.
  const item = items[index];
  if (!item) return;
  items[focused]?.removeAttribute('data-focused');
  focused = index;
  item.focus({ preventScroll: true });
  item.setAttribute('data-focused', 'true');
  if (!isGrid) holder.style.transform = `translateY(${-ROW_HEIGHT * index}px)`;
}

focus(0);
addEventListener('keydown', (event) => {
  event.preventDefault();
  focus(focused + (steps[event.key] ?? 0));
});

export {};
