/** The viewer wants the page sideways, also in a window that stays upright. */
let isWished = false;

/** The page lies on its side in an upright window: its left edge is the window's upper one. */
export function isPageTurned(): boolean {
  return isWished && window.innerWidth < window.innerHeight;
}

/** Whoever follows the window's size hears of it. The caller's style sheet lays the page on its side. */
export function setPageTurned(isSideways: boolean): void {
  if (isWished === isSideways) return;
  isWished = isSideways;
  document.documentElement.classList.toggle('turned-page', isSideways);
  window.dispatchEvent(new Event('resize'));
}

/** Where a pointer is, along the page's own axes. */
export function locateInPage({ clientX, clientY }: Pick<PointerEvent, 'clientX' | 'clientY'>) {
  return isPageTurned() ? { x: clientY, y: window.innerWidth - clientX } : { x: clientX, y: clientY };
}
