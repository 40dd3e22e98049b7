import { combineDateAndTime } from '../../../core/calendar';
import { broadcastNowMs } from '../../../core/serverClock';
import { HOUR_MS } from '../../../core/time';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { Size } from '../../../model/pictures/Picture';
import { Slides } from '../../../ui/foundation/animation/Slides';
import { focusNatively } from '../../../ui/kit/focus/platformFocus';
import type { Direction } from '../../../ui/kit/input/nativeActions';
import type { RowRange } from '../data/GuideProgrammes';
import { createLayers } from './createLayers';
import { GuideController } from './GuideController';
import { GuideFocus, LEAD_MS } from './GuideFocus';
import type { GuideLayers } from './GuidePainter';
import { channelsContainerWidth, epgItemHeight, pointsPerMillisecond, timeBarHeight } from './gridDimensions';
import { ScrollDirection } from './guideGridProps';

/** Drawn beyond what is in sight, for a slide to pass. A held key does without. */
const SPARE_MS = HOUR_MS;
const SPARE_ROWS = 2;

/** The guide that is moved by keys. */
export class GuideGrosso extends GuideController {
  private readonly focus = new GuideFocus(this.programmes);
  private readonly slides = new Slides();
  private layers?: GuideLayers;
  private painted = { startMs: 0, top: 0 };
  private hasFocus = false;
  private isKeyHeld = false;

  get startMs(): number {
    return this.focus.startMs;
  }

  get endMs(): number {
    return this.focus.endMs;
  }

  setChannels(channels: readonly ChannelObject[]): void {
    const { currentChannel } = this.getProps();
    const { channels: former } = this.programmes;
    const candidates = former.length > 0 ? former.slice(this.focus.row) : [currentChannel];
    this.programmes.setChannels(channels);
    // In place of a focused one that has left, the next that is still there.
    const focused = candidates.find((channel) => this.findRow(channel?.id) !== undefined);
    this.scrollToRow(this.findRow(focused?.id) ?? (former.length > 0 ? channels.length - 1 : 0));
  }

  setSize({ width, height }: Size): void {
    this.focus.setBounds(this.bounds);
    this.focus.setSize({ width: width - channelsContainerWidth, height: height - timeBarHeight });
    this.show(false);
  }

  override drawAgain(): void {
    // A guide that stays open over midnight gains a day.
    this.focus.setBounds(this.bounds);
    super.drawAgain();
  }

  setHasFocus(hasFocus: boolean): void {
    this.hasFocus = hasFocus;
    this.repaint();
  }

  move(direction: Direction, isRepeat: boolean): boolean {
    if (!this.focus.move(direction)) return false;
    this.isKeyHeld = isRepeat;
    this.show(!isRepeat);
    return true;
  }

  press(): void {
    const { onEventPress, onChannelPress } = this.getProps();
    const { slot } = this.focus;
    const nowMs = broadcastNowMs();
    if (slot?.event) onEventPress(slot.event);
    else if (slot && this.channel && slot.startMs <= nowMs && nowMs < slot.endMs) onChannelPress?.(this.channel.id);
  }

  pressInfo(): void {
    const event = this.focus.slot?.event;
    if (event) this.getProps().onInfoPress?.(event);
  }

  get isRtl(): boolean {
    return this.painter?.scale.isRtl ?? false;
  }

  /** `x` and `y` count from the corner where reading begins. Answers false where there is no programme. */
  pointAt(x: number, y: number): boolean {
    const row = this.findRowAt(y);
    if (x < channelsContainerWidth || row === undefined) return false;
    this.focus.point(row, this.focus.startMs + (x - channelsContainerWidth) / pointsPerMillisecond);
    this.repaint();
    return true;
  }

  pressAt(x: number, y: number): void {
    const { navigationDisabled, onPressCapture } = this.getProps();
    if (navigationDisabled || onPressCapture?.()) return;
    const channel = this.programmes.channels[this.findRowAt(y) ?? -1];
    if (this.pointAt(x, y)) this.press();
    else if (channel) this.getProps().onChannelPress?.(channel.id);
  }

  /** By a distance in layout units. */
  scrollBy(x: number, y: number, isAnimated = false): void {
    this.focus.scrollTo(this.focus.startMs + x / pointsPerMillisecond, this.focus.top + y);
    this.focus.stayInSight();
    this.show(isAnimated);
  }

  scrollToNow(): void {
    if (this.focus.focusTime(broadcastNowMs(), LEAD_MS)) this.show(true);
  }

  scrollToDate(date: Date): void {
    if (this.focus.focusTime(date.getTime())) this.show(true);
  }

  scrollToDay(date: Date): void {
    this.scrollToDate(combineDateAndTime(date, new Date(this.focus.timeMs)));
  }

  scrollByPage(direction: ScrollDirection, pages: 1 | -1): void {
    if (direction === ScrollDirection.Horizontal) this.focus.pageInTime(pages);
    else this.focus.pageRowsBy(pages);
    this.show(true);
  }

  protected createLayers(body: HTMLElement): GuideLayers {
    this.layers = createLayers(body);
    return this.layers;
  }

  protected layOut(): void {
    this.show(false);
  }

  protected scrollToRow(row: number): void {
    this.focus.focusRow(row);
    this.show(true);
  }

  protected repaint(stale?: RowRange): void {
    this.paint(false, stale);
    // The focused programme may have been on its way. The other ones still are, and would put off the rest.
    if (this.told.onTileFocus === this.channel) this.tellFocus();
    this.afterRest();
  }

  protected override rest(): void {
    this.isKeyHeld = false;
    this.loadAround();
    this.paint(false);
    super.rest();
    this.tellFocus();
    this.tellVisibleTime(this.focus.timeMs);
    this.focusCell();
  }

  /** For a screen reader. It costs too much for each key. */
  private focusCell(): void {
    const cell = this.painter?.markedCell;
    if (!cell) return;
    this.painter?.nameProgrammes(this.focus.row);
    cell.tabIndex = -1;
    focusNatively(cell, false);
  }

  private tellFocus(): void {
    const media = this.focus.slot?.event ?? this.channel;
    if (media) this.tell('onTileFocus', media, this.getProps().onTileFocus);
  }

  private get channel(): ChannelObject | undefined {
    return this.programmes.channels[this.focus.row];
  }

  private findRowAt(y: number): number | undefined {
    const row = Math.floor((y - timeBarHeight + this.focus.top) / epgItemHeight);
    return y >= timeBarHeight && row < this.programmes.channels.length ? row : undefined;
  }

  /** A page in each direction, for the next keys. */
  private loadAround(): void {
    const { inSight, spanMs } = this.focus;
    const pageRows = inSight.toRow - inSight.fromRow;
    this.programmes.load({
      fromRow: Math.max(0, inSight.fromRow - pageRows),
      toRow: inSight.toRow + pageRows,
      fromMs: inSight.fromMs - spanMs,
      toMs: inSight.toMs + spanMs,
    });
  }

  private show(isAnimated: boolean): void {
    this.programmes.load(this.focus.inSight);
    this.paint(isAnimated);
    this.afterRest();
  }

  private paint(isAnimated: boolean, stale?: RowRange): void {
    const { painter, layers, focus, slides, painted } = this;
    if (!painter || !layers) return;
    const { scale } = painter;
    const { startMs, top, inSight } = focus;
    const isFarAway = scale.follow(startMs);
    if (isFarAway) painter.clear();
    const [spareRows, spareMs] = this.isKeyHeld ? [0, 0] : [SPARE_ROWS, SPARE_MS];
    const range = {
      fromRow: Math.max(0, inSight.fromRow - spareRows),
      toRow: Math.min(this.programmes.channels.length, inSight.toRow + spareRows),
      fromMs: startMs - spareMs,
      toMs: inSight.toMs + spareMs,
    };
    painter.paint(range, startMs, { stale, isHurried: this.isKeyHeld });
    painter.mark(focus.row, this.hasFocus ? focus.slot : undefined);

    // What leaves the screen must still be there while it slides away.
    const isNear =
      Math.abs(startMs - painted.startMs) <= SPARE_MS && Math.abs(top - painted.top) <= SPARE_ROWS * epgItemHeight;
    const isSlide = isAnimated && isNear && !isFarAway;
    const x = scale.isRtl ? scale.toX(startMs) : -scale.toX(startMs);
    slides.shift(layers.programmes, x, -top, isSlide);
    slides.shift(layers.times, x, 0, isSlide);
    slides.shift(layers.channels, 0, -top, isSlide);
    slides.endArrived();
    this.painted = { startMs, top };
  }
}
