/*
 * Keeps the first picture size noted and the largest one reached within WINDOW_MS of it, and
 * describes both with the time between them. A clear must come before the next picture, or its
 * sizes would be measured against the old first one.
 */
import { SECOND_MS } from '../../core/time';
import { reportTickMs } from '../reportClock';
import type { KvoResolutions } from './kvoProtocol';

/** A later change tells of the network, not of the start. */
const WINDOW_MS = 45 * SECOND_MS;

interface Size {
  readonly width: number;
  readonly height: number;
}

interface Reached extends Size {
  readonly atMs: number;
}

/** How soon a picture gets as large as it can. */
export class ResolutionLog {
  private first?: Reached;
  private highest?: Reached;

  note(size: Size | undefined): void {
    if (!size || areaOf(size) === 0) return;
    const reached = { ...size, atMs: reportTickMs() };
    this.first ??= reached;
    this.highest ??= reached;
    // An equal area keeps the earlier time: 640x360 at 1000 ms, then 1280x720 at 4000 and again at
    // 9000, give 3000.
    if (reached.atMs - this.first.atMs < WINDOW_MS && areaOf(size) > areaOf(this.highest)) this.highest = reached;
  }

  clear(): void {
    this.first = undefined;
    this.highest = undefined;
  }

  describe(): KvoResolutions {
    const { first, highest } = this;
    if (!first || !highest) return {};
    return {
      startProfile: nameSize(first),
      highestProfile: nameSize(highest),
      profileSwitchTime: Math.round(highest.atMs - first.atMs),
    };
  }
}

const areaOf = ({ width, height }: Size) => width * height;
const nameSize = ({ width, height }: Size) => `${width}x${height}`;
