import type { Unsubscribe } from '../../../core/EventEmitter';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { failedPictures } from '../../../ui/kit/images/FailedPictures';
import { getChannelNumber, getShownName } from '../../browse/info/mediaInfo';
import { getLogoUrl } from '../../browse/tiles/pictures';

/** One row's part of the channel column. Its name stands in for the logo until that has come. */
export class ChannelCell {
  readonly element = document.createElement('div');
  private readonly number = document.createElement('span');
  private readonly name = document.createElement('span');
  private logo?: HTMLImageElement;
  private channel?: ChannelObject;
  /** For a logo that can't be had yet. */
  private stopWaiting?: Unsubscribe;

  constructor() {
    this.number.className = 'guide-channel-number';
    this.name.className = 'guide-channel-name';
    this.element.append(this.number, this.name);
  }

  show(channel: ChannelObject, isCurrent: boolean): void {
    const look = [
      'guide-channel',
      isCurrent && 'guide-channel-current',
      !channel.isSubscribed && 'guide-closed',
      !channel.isAvailableByPolicy && 'guide-withheld',
      channel.isFavorite && 'guide-channel-favorite',
    ];
    const className = look.filter(Boolean).join(' ');
    if (this.element.className !== className) this.element.className = className;
    if (channel === this.channel) return;
    this.channel = channel;
    this.number.textContent = getChannelNumber(channel);
    this.name.textContent = getShownName(channel);
    this.leaveLogo();
    this.logo?.remove();
    this.logo = undefined;
  }

  /** Called when the keys rest, since a held key passes hundreds of them. */
  showLogo(): void {
    if (!this.channel || this.logo) return;
    const logo = document.createElement('img');
    this.logo = logo;
    const url = getLogoUrl(this.channel);
    if (!url) return;
    logo.alt = '';
    logo.decoding = 'async';
    logo.className = 'guide-channel-logo';
    logo.onload = () => {
      if (this.logo !== logo) return;
      this.name.textContent = '';
      this.name.before(logo);
    };
    logo.onerror = () => {
      if (this.logo !== logo) return;
      this.stopWaiting = failedPictures.await(url, () => {
        this.leaveLogo();
        this.showLogo();
      });
    };
    logo.src = url;
  }

  /** One that hasn't come is asked for no more until it is to be shown again. */
  leaveLogo(): void {
    this.stopWaiting?.();
    this.stopWaiting = undefined;
    if (!this.logo?.parentNode) this.logo = undefined;
  }
}
