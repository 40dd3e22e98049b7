import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';
import { RowScroll } from '../../../ui/kit/rows/RowScroll';
import type { ColumnPage } from './bannerColumn';
import { layOutColumn } from './bannerColumn';
import { PagePlace } from './PagePlace';

const { Banner, FirstRow, Rows } = PagePlace;

/** Which row of a page is on top, and how much of the banner above them is still in sight. */
export class ColumnScroll extends RowScroll {
  private readonly changes = new EventEmitter<{ place: [] }>();
  private place = Banner;

  constructor(private readonly getPage: () => ColumnPage) {
    super();
  }

  readonly onPlaceChange = (listener: () => void): Unsubscribe => this.changes.on('place', listener);

  readonly getPlace = (): PagePlace => (this.place === Banner && !this.getPage().banner ? FirstRow : this.place);

  /** As soon as they can't all be seen below the banner, it leaves the screen to them. */
  override scrollTo(topRowIndex: number): void {
    if (this.place !== Rows || topRowIndex <= 0) this.goTo(FirstRow);
    super.scrollTo(topRowIndex);
    if (this.place === Rows || this.topRowIndex === 0) return;
    this.goTo(Rows);
    super.scrollTo(topRowIndex);
  }

  override reveal(rowIndex: number): void {
    if (this.place === Banner) this.scrollTo(rowIndex);
    else super.reveal(rowIndex);
  }

  readonly showBanner = (): void => {
    this.goTo(Banner);
    super.scrollTo(0);
  };

  private goTo(place: PagePlace): void {
    if (place === this.place) return;
    this.place = place;
    const page = this.getPage();
    this.height = page.screenSize.height - layOutColumn(page, place).rowsTop;
    this.changes.notify('place');
  }
}
