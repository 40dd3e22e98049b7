let pressed: Element | null = null;

function onClick(event: MouseEvent): void {
  const target = event.target as Element;
  const hit = target.closest('button') ?? target;
  if (event.detail > 1 && hit !== pressed) {
    event.stopImmediatePropagation();
    event.preventDefault();
  } else pressed = hit;
}

/** Two quick clicks are both meant for what the first one hits, and not for the screen that it opens. */
export function dropStrayClicks(): void {
  window.addEventListener('click', onClick, true);
}
