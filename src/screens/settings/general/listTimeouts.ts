export const NEVER = 0;

/** The shortest first, and never last. */
export function listTimeouts(configured: readonly number[]): number[] {
  const timeouts = new Set(configured.map((minutes) => Math.max(NEVER, minutes)));
  const hasNever = timeouts.delete(NEVER);
  return [...[...timeouts].sort((a, b) => a - b), ...(hasNever ? [NEVER] : [])];
}
