// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { mw } from '../../../core/mw';
import { HOUR_MS } from '../../../core/time';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { PCChangeStatus } from '../../../model/parental/PCChangeStatus';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { channelOf } from '../../../testing/catalogStage';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { airingOf } from '../../../testing/mediaRecords';
import { act, fireEvent, render, waitFor } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { IconType } from '../../../ui/kit/icon/IconType';
import { SwimlaneItemType } from '../data/Swimlane';
import { MediaTile } from './MediaTile';

const newsUntilLater = () => airingOf(new TitleObject('news', 'News'), new Date(0), new Date(Date.now() + HOUR_MS));

function showTile(
  media: MediaObject,
  getChannelById = (): ChannelObject | undefined => undefined,
  currentEvent?: EventObject,
): Element {
  media.isBlocked = () => false;
  bindFakePlatform();
  bindFakeModelContext({ configuration: {} });
  bindServices({
    catalog: serviceWith({
      getPictureUrl: () => 'gone.jpg',
      getChannelById,
      getCurrentEvent: async () => currentEvent,
    }),
    customer: serviceWith({}),
    pvr: serviceWith({ getCachedData: () => undefined }),
    configuration: { timeFormat: 'HH:mm', dateFormat: 'DD/MM' },
  });
  const showsProgrammes = currentEvent !== undefined;
  const place = { index: 0, itemType: SwimlaneItemType.Default };
  return render(<MediaTile {...place} media={media} showsProgrammes={showsProgrammes} />).container;
}

it.each<{ what: string; media: MediaObject; icon: IconType }>([
  { what: 'film', media: new TitleObject('film', 'Harbour'), icon: IconType.Films },
  { what: 'channel', media: channelOf('Harbour'), icon: IconType.Films },
  { what: 'programme', media: airingOf(new TitleObject(), new Date(0), new Date(1)), icon: IconType.Tv },
])('the icon $icon stands in for the picture of a $what that does not come', ({ media, icon }) => {
  const tile = showTile(media);
  const countIcons = () => tile.querySelectorAll(`.tile-poster [data-icon=${icon}]`).length;
  expect(countIcons()).toBe(0);
  for (const picture of tile.querySelectorAll('img')) fireEvent.error(picture);
  expect(countIcons()).toBe(1);
});

it.each([true, false])('the logo of a channel shows that it may be watched here: %s', (isAvailableByPolicy) => {
  // A row's own record says nothing of it.
  const tile = showTile(channelOf('Harbour'), () => Object.assign(channelOf('Harbour'), { isAvailableByPolicy }));
  expect(tile.querySelector('.tile-logo')?.matches('.tile-withheld')).toBe(!isAvailableByPolicy);
});

it('a channel that stands for its programme has the name and the marks of that', async () => {
  const event = newsUntilLater();
  event.isBlocked = () => false;
  Object.defineProperty(event, 'hasTstv', { value: true });
  const tile = showTile(channelOf('Harbour'), undefined, event);
  await waitFor(() => expect(tile.querySelector('[data-icon=icon_restart]')).not.toBeNull());
  expect(tile.querySelector('.tile-title')?.textContent).toBe('News');
  expect(tile.querySelector('.tile-logo')).not.toBeNull();
});

it.each([
  { what: 'film', media: new TitleObject('film', 'Harbour') },
  { what: 'channel that stands for its programme', media: channelOf('Harbour'), event: newsUntilLater() },
])('a $what loses its lock with the PIN, and has it again when it is switched back', async ({ media, event }) => {
  const judged = event ?? media;
  judged.isBlocked = () => true;
  const tile = showTile(media, undefined, event);
  const isLockShown = () => tile.querySelector('[data-icon=icon_lock]') !== null;
  const lock = (isBlocked: boolean) => {
    judged.isBlocked = () => isBlocked;
    act(() => mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedRefresh));
    return isLockShown();
  };
  if (event) await waitFor(() => expect(isLockShown()).toBe(true));
  expect([true, false, true].map(lock)).toEqual([true, false, true]);
});
