import { boProxy } from '../../backoffice/core/boProxy';
import { compactMap } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { ListOwner } from './ProfileList';
import { ProfileList } from './ProfileList';

/** Never rejects: a failure leaves the list as it was. Where the back office keeps no favourites, it stays empty. */
export class FavoriteChannelsManager extends ProfileList<ChannelObject> {
  private ids: ReadonlySet<string> = new Set();
  private readonly isEnabled = mw.configuration.favoriteChannelsSupported;

  constructor(profile: ListOwner) {
    super(profile, 'FavoriteChannels');
  }

  get channels(): readonly ChannelObject[] {
    return this.items;
  }

  isFavoriteChannel(channelId: string): boolean {
    return this.ids.has(channelId);
  }

  add(channelId: string): Promise<void> {
    return this.change('add', channelId, () => boProxy.bo.addFavoriteChannel(this.profile.data, channelId));
  }

  remove(channelId: string): Promise<void> {
    return this.change('remove', channelId, () => boProxy.bo.removeFavoriteChannel(this.profile.data, channelId));
  }

  /** It must not wait for the channel list, whose own refresh calls it. */
  async refresh(force = false): Promise<void> {
    if (!this.isEnabled) return;
    const { catalog } = mw;
    await this.load(force, async () =>
      compactMap(await boProxy.bo.getFavoriteChannels(this.profile.data), (id) => catalog.getChannelById(id)),
    ).catch((error) => Log.error(this.tag, 'Failed to refresh favorite channels for profile', this.profile.id, error));
  }

  protected override accept(channels: readonly ChannelObject[]): void {
    this.items = channels;
    this.ids = new Set(channels.map(({ id }) => id));
  }

  private async change(verb: string, channelId: string, send: () => Promise<void>): Promise<void> {
    if (!this.isEnabled) return;
    await send().then(
      () => this.refresh(),
      (error) => Log.error(this.tag, `Failed to ${verb} favorite channel`, channelId, this.profile.id, error),
    );
  }
}
