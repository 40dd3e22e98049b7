import { combineDateAndTime } from '../../../core/dates';
import { Timer } from '../../../core/Timer';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { debounce } from '../../../core/timers';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import type { Size } from '../../../model/pictures/Picture';
import { getValue } from '../../../ui/foundation/getValue';
import type { Direction } from '../../../ui/kit/input/nativeActions';
import { getEpgBoundaries } from '../data/epgDates';
import type { RowRange } from '../data/GuideProgrammes';
import { GuideProgrammes } from '../data/GuideProgrammes';
import { createLayers } from './createLayers';
import { GuideFocus } from './GuideFocus';
import type { GuidePainterOptions } from './GuidePainter';
import { GuidePainter } from './GuidePainter';
import type { GuideGridHandle, GuideGridProps } from './guideGridProps';
import { ScrollDirection } from './guideGridProps';

const REST_MS = getValue({ defaultValue: 300, desktopBrowser: 120 });
const CLOCK_MS = 30 * SECOND_MS;

/** Runs the big-screen guide. A move is painted at once, and whoever listens hears of it when the keys rest. */
export class GuideController implements GuideGridHandle {
  private readonly programmes = new GuideProgrammes((rows) => this.repaint(rows));
  readonly focus = new GuideFocus(this.programmes);
  private painter?: GuidePainter;
  private hasFocus = false;
  private readonly clock = new Timer(true);
  private readonly afterRest = debounce(() => this.rest(), REST_MS);

  constructor(private readonly getProps: () => GuideGridProps) {}

  start(): void {
    this.programmes.start();
    this.clock.start(() => this.drawAgain(), CLOCK_MS);
  }

  stop(): void {
    this.programmes.stop();
    this.clock.stop();
    this.afterRest.abort();
  }

  draw(body: HTMLElement, options: GuidePainterOptions): void {
    body.textContent = '';
    this.painter = new GuidePainter(createLayers(body), this.programmes, options);
    this.paint();
    this.painter.showLogos();
  }

  /** What time or the viewer's rights have changed. */
  drawAgain(): void {
    this.painter?.setNow(Date.now());
    this.repaint({ fromRow: 0, toRow: this.programmes.channels.length });
  }

  setChannels(channels: readonly ChannelObject[]): void {
    const isFirst = this.programmes.channels.length === 0;
    const focused = isFirst ? this.getProps().currentChannel : this.channel;
    this.programmes.setChannels(channels);
    this.focus.focusRow(this.findRow(focused) ?? 0);
    this.onMoved(false);
  }

  setSize(size: Size): void {
    const [first, last] = getEpgBoundaries();
    this.focus.setLayout(size, first.getTime(), last.getTime() + 30 * MINUTE_MS);
    this.onMoved(false);
  }

  setHasFocus(hasFocus: boolean): void {
    this.hasFocus = hasFocus;
    this.painter?.mark(this.focus, hasFocus);
  }

  move(direction: Direction, isRepeat: boolean): boolean {
    if (!this.focus.move(direction)) return false;
    this.onMoved(!isRepeat);
    return true;
  }

  press(): void {
    const { onEventPress, onChannelPress } = this.getProps();
    const event = this.focus.slot?.event;
    if (event) onEventPress(event);
    else if (this.channel) onChannelPress?.(this.channel.id);
  }

  readonly scrollToNow = (): void => this.scrollToDate(new Date());

  scrollToDate(date: Date): void {
    if (this.focus.focusTime(date.getTime())) this.onMoved(true);
  }

  scrollToDay(date: Date): void {
    this.scrollToDate(combineDateAndTime(date, new Date(this.focus.timeMs)));
  }

  scrollToChannel(channel: ChannelObject): void {
    const row = this.findRow(channel);
    if (row === undefined) return;
    this.focus.focusRow(row);
    this.onMoved(true);
  }

  scrollToEvent(event: EventObject): void {
    const row = this.programmes.channels.findIndex(({ id }) => id === event.channelId);
    if (row < 0) return;
    this.focus.focusRow(row);
    this.scrollToDate(event.start);
  }

  scrollByPage(direction: ScrollDirection, pages: 1 | -1): void {
    if (direction === ScrollDirection.Horizontal) this.focus.pageInTime(pages);
    else this.focus.pageRowsBy(pages);
    this.onMoved(true);
  }

  private get channel(): ChannelObject | undefined {
    return this.programmes.channels[this.focus.row];
  }

  private findRow(channel: ChannelObject | undefined): number | undefined {
    const row = this.programmes.channels.findIndex(({ id }) => id === channel?.id);
    return row < 0 ? undefined : row;
  }

  private onMoved(isAnimated: boolean): void {
    this.programmes.load(this.focus.inSight);
    this.paint(isAnimated);
    this.afterRest();
  }

  private paint(isAnimated = false, stale?: RowRange): void {
    this.painter?.paint(this.focus, { isAnimated, stale });
    this.painter?.mark(this.focus, this.hasFocus);
  }

  private repaint(stale: RowRange): void {
    this.paint(false, stale);
    this.afterRest();
  }

  private rest(): void {
    this.painter?.showLogos();
    const { focus, channel } = this;
    const { onTileFocus, onEpgGridVisibleTime, onVisibilityGoToNowButtonChanged } = this.getProps();
    const media = focus.slot?.event ?? channel;
    if (media) onTileFocus?.(media);
    onEpgGridVisibleTime?.(new Date(focus.timeMs));
    const nowMs = Date.now();
    onVisibilityGoToNowButtonChanged?.(nowMs < focus.startMs || focus.endMs <= nowMs);
  }
}
