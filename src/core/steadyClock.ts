let latestMs = 0;
let latestTickMs = 0;

/**
 * For what a viewer would like to put off: setting the device's clock back doesn't move it. It also counts the time for
 * which the device has slept, unlike the browser's own steady clock.
 */
export function steadyNowMs(): number {
  const tickMs = performance.now();
  latestMs = Math.max(Date.now(), latestMs + tickMs - latestTickMs);
  latestTickMs = tickMs;
  return latestMs;
}
