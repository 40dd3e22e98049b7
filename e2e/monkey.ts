import type { Page } from '@playwright/test';
import { expect } from '@playwright/test';
import type { Operator } from '../operator/startOperator';
import type { Fault, ServiceName } from '../operator/trouble/trouble';
import { seededRandom } from '../src/testing/seededRandom';

const ARROWS = ['ArrowLeft', 'ArrowRight', 'ArrowRight', 'ArrowUp', 'ArrowDown'];
const SERVICES: readonly (ServiceName | 'all')[] = ['all', 'catalogue', 'catalogue-search', 'pictures', 'playback'];
const FAULTS: readonly Fault[] = [
  { kind: 'slow', delayMs: 400 },
  { kind: 'refuse' },
  { kind: 'status', status: 500 },
  { kind: 'brokenJson' },
  { kind: 'drop' },
];

/** A slide, or the arrival of a screen's code, may hide the focus for a moment. */
const PATIENCE_MS = 5000;

/** Runs in the page. Answers what is wrong with the focus, or nothing. */
function findFocusFault(): string {
  const marked = [...document.querySelectorAll('[data-focused="true"]')];
  const [focused] = marked;
  if (!focused || marked.length > 1) return `${marked.length} elements have the focus`;
  const name = focused.getAttribute('data-testid') ?? focused.className;
  if (!focused.checkVisibility({ visibilityProperty: true, opacityProperty: true })) return `${name} is hidden`;

  const box = focused.getBoundingClientRect();
  const width = Math.min(box.right, innerWidth) - Math.max(box.left, 0);
  const height = Math.min(box.bottom, innerHeight) - Math.max(box.top, 0);
  if (width < 16 || height < 16) return `${name} is out of sight`;

  // A screen beneath has a wall of its own.
  const rings = [...document.querySelectorAll('.wall-ring')].filter((ring) =>
    ring.checkVisibility({ visibilityProperty: true }),
  );
  if (rings.length !== Number(focused.closest('.wall-strip, .wall-cursor') !== null)) {
    return `${rings.length} rings disagree with ${name}`;
  }
  const around = rings[0]?.getBoundingClientRect();
  const isBeside = around && Math.max(Math.abs(around.left - box.left), Math.abs(around.top - box.top)) > 12;
  return isBeside ? `the ring is beside ${name}` : '';
}

/** Uses a big screen at random, while the operator has its troubles. One seed always gives the same deeds. */
export class Monkey {
  private readonly random: (below: number) => number;

  constructor(
    private readonly page: Page,
    private readonly operator: Operator,
    seed: number,
  ) {
    this.random = seededRandom(seed);
  }

  /** After each burst of deeds, which don't wait for the page, there must be one focus that can be seen. */
  async play(bursts: number): Promise<void> {
    for (let burst = 0; burst < bursts; burst++) {
      const deeds: string[] = [];
      for (let count = 1 + this.random(4); count > 0; count--) deeds.push(await this.act());
      await expect
        .poll(() => this.page.evaluate(findFocusFault), {
          message: `burst ${burst}: ${deeds.join(', ')}`,
          intervals: [50],
          timeout: PATIENCE_MS,
        })
        .toBe('');
    }
    await this.operator.control.clearTroubles();
  }

  /** Answers what it has done. */
  private act(): Promise<string> {
    const chance = this.random(100);
    if (chance < 45) return this.press(this.pick(ARROWS), 1);
    if (chance < 57) return this.press(this.pick(ARROWS), 2 + this.random(14));
    if (chance < 62) return this.press('Enter', 1);
    if (chance < 72) return this.press('Escape', 1);
    if (chance < 86) return this.point(chance >= 83);
    if (chance < 94) return this.turnWheel();
    return this.disturb();
  }

  private async press(key: string, count: number): Promise<string> {
    if (key === 'Enter' && (await this.isAskedToLeave())) return this.press('Escape', 1);
    for (let repeat = 0; repeat < count; repeat++) await this.page.keyboard.down(key);
    await this.page.keyboard.up(key);
    return `${key} x${count}`;
  }

  private async point(isClick: boolean): Promise<string> {
    const { width = 0, height = 0 } = this.page.viewportSize() ?? {};
    const [x, y] = [this.random(width), this.random(height)];
    if (isClick && !(await this.isAskedToLeave())) await this.page.mouse.click(x, y);
    else await this.page.mouse.move(x, y);
    return `${isClick ? 'click' : 'point'} at ${x}/${y}`;
  }

  private async turnWheel(): Promise<string> {
    const distance = this.pick([-120, 120]);
    const [x, y] = this.random(3) === 0 ? [distance, 0] : [0, distance];
    await this.page.mouse.wheel(x, y);
    return `wheel ${x}/${y}`;
  }

  private async disturb(): Promise<string> {
    const { control } = this.operator;
    const trouble = { ...this.pick(FAULTS), service: this.pick(SERVICES), times: 1 + this.random(8) };
    await control.clearTroubles();
    await (this.random(5) === 0 ? control.expireTokens() : control.cause(trouble));
    return `trouble with ${trouble.service}`;
  }

  /** The questions that would end the game, to sign out and to exit, are the popups with two answers. */
  private async isAskedToLeave(): Promise<boolean> {
    return (await this.page.getByTestId('modal').getByRole('button').count()) > 1;
  }

  private pick<Choice>(choices: readonly Choice[]): Choice {
    return choices[this.random(choices.length)] as Choice;
  }
}
