import { broadcastNowMs } from '../../../core/serverClock';
import { Timer } from '../../../core/Timer';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { debounce } from '../../../core/timers';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import type { Size } from '../../../model/pictures/Picture';
import { getValue } from '../../../ui/foundation/getValue';
import { getEpgBoundaries } from '../data/epgDates';
import type { RowRange } from '../data/GuideProgrammes';
import { GuideProgrammes } from '../data/GuideProgrammes';
import type { GuideBounds } from './GuideFocus';
import type { GuideLayers, GuidePainterOptions } from './GuidePainter';
import { GuidePainter } from './GuidePainter';
import type { GuideGridHandle, GuideGridProps, ScrollDirection } from './guideGridProps';

const REST_MS = getValue({ defaultValue: 300, desktopBrowser: 120, mobile: 120 });
const CLOCK_MS = 30 * SECOND_MS;

/** What both forms of the guide have in common. They draw at once, and tell others when the viewer rests. */
export abstract class GuideController implements GuideGridHandle {
  protected readonly programmes = new GuideProgrammes((rows) => this.repaint(rows));
  protected painter?: GuidePainter;
  private readonly clock = new Timer(true);
  protected readonly afterRest = debounce(() => this.rest(), REST_MS);
  protected readonly told: Partial<Record<keyof GuideGridProps, unknown>> = {};

  constructor(protected readonly getProps: () => GuideGridProps) {}

  /** The part of time that is in sight. */
  abstract readonly startMs: number;
  abstract readonly endMs: number;

  abstract setSize(size: Size): void;
  abstract setChannels(channels: readonly ChannelObject[]): void;
  abstract scrollToNow(): void;
  abstract scrollToDate(date: Date): void;
  abstract scrollToDay(date: Date): void;
  abstract scrollByPage(direction: ScrollDirection, pages: 1 | -1): void;
  protected abstract createLayers(body: HTMLElement): GuideLayers;
  /** Draws everything anew. */
  protected abstract layOut(): void;
  protected abstract scrollToRow(row: number): void;
  protected abstract repaint(stale?: RowRange): void;

  start(): void {
    this.programmes.start();
    this.clock.start(() => {
      this.drawAgain();
      this.afterRest();
    }, CLOCK_MS);
    this.rest();
  }

  stop(): void {
    this.programmes.stop();
    this.clock.stop();
    this.afterRest.abort();
    this.painter?.leaveLogos();
  }

  draw(body: HTMLElement, options: GuidePainterOptions): void {
    this.painter?.leaveLogos();
    body.textContent = '';
    // A browser that translates puts elements of its own in the cells, which then keep their first programme's name.
    body.translate = false;
    this.painter = new GuidePainter(this.createLayers(body), this.programmes, options);
    this.layOut();
    this.painter.showLogos();
  }

  /** After a change of what is on, or of what the viewer may see. */
  drawAgain(): void {
    this.painter?.setNow(broadcastNowMs());
    this.repaint({ fromRow: 0, toRow: this.programmes.channels.length });
  }

  scrollToChannel({ id }: ChannelObject): void {
    const row = this.findRow(id);
    if (row !== undefined) this.scrollToRow(row);
  }

  scrollToEvent(event: EventObject): void {
    const row = this.findRow(event.channelId);
    if (row === undefined) return;
    this.scrollToRow(row);
    this.scrollToDate(event.start);
  }

  protected get bounds(): GuideBounds {
    const [first, last] = getEpgBoundaries();
    return { firstMs: first.getTime(), lastMs: last.getTime() + 30 * MINUTE_MS };
  }

  protected findRow(channelId: string | undefined): number | undefined {
    const row = this.programmes.channels.findIndex(({ id }) => id === channelId);
    return row < 0 ? undefined : row;
  }

  /** The guide also rests after what isn't a move, such as a refresh of its programmes. */
  protected tell<Value>(name: keyof GuideGridProps, value: Value, listener?: (value: Value) => void): void {
    if (this.told[name] === value) return;
    this.told[name] = value;
    listener?.(value);
  }

  protected tellVisibleTime(timeMs: number): void {
    const { onEpgGridVisibleTime } = this.getProps();
    this.tell('onEpgGridVisibleTime', timeMs, (ms) => onEpgGridVisibleTime?.(new Date(ms)));
  }

  protected rest(): void {
    this.painter?.showLogos();
    const nowMs = broadcastNowMs();
    const isAway = nowMs < this.startMs || this.endMs <= nowMs;
    this.tell('onVisibilityGoToNowButtonChanged', isAway, this.getProps().onVisibilityGoToNowButtonChanged);
  }
}
