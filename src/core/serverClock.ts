import { MINUTE_MS } from './time';

/** No answer is longer on its way. */
const TOLERANCE_MS = MINUTE_MS;

interface Reading {
  readonly serverMs: number;
  readonly tickMs: number;
  readonly deviceMs: number;
  /** The device's own clock said the same. */
  readonly isConfirmed: boolean;
}

let latest: Reading | undefined;

const isSameTime = (aMs: number, bMs: number) => Math.abs(aMs - bMs) < TOLERANCE_MS;

/**
 * `date` is the header of an answer. One that a cache may have kept for hours only tells what the time has passed: it must
 * not set a device back that is right.
 */
export function noteServerDate(date: string | null, mayBeOld = false): void {
  const toldMs = Date.parse(date ?? '');
  const deviceMs = Date.now();
  const isConfirmed = !mayBeOld && isSameTime(toldMs, deviceMs);
  // A host that runs ahead is outvoted by another one and the device, whichever of them answers first.
  if (latest?.isConfirmed && !isConfirmed && isSameTime(serverNowMs(), deviceMs)) return;
  const knownMs = !isConfirmed && (latest || mayBeOld) ? serverNowMs() : toldMs;
  if (!(toldMs > knownMs - TOLERANCE_MS)) return;
  latest = { serverMs: Math.max(toldMs, knownMs), tickMs: performance.now(), deviceMs, isConfirmed };
}

/** Whether a server has told the time. Until then the device's clock is no judge of others. */
export function hasServerTime(): boolean {
  return latest !== undefined;
}

/** For what a viewer would like to bring forward. Until a server has told the time, it is that of the device. */
export function serverNowMs(): number {
  return latest ? latest.serverMs + performance.now() - latest.tickMs : Date.now();
}

/**
 * For what is on: the device's time if it is right, and else that of the servers. Unlike `serverNowMs` it also counts the
 * time for which the device has slept.
 */
export function broadcastNowMs(): number {
  const deviceMs = Date.now();
  const serverMs = serverNowMs();
  if (!latest || isSameTime(deviceMs, serverMs)) return deviceMs;
  return Math.max(serverMs, latest.serverMs + deviceMs - latest.deviceMs);
}
