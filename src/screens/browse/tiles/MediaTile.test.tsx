// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { mw } from '../../../core/mw';
import { HOUR_MS } from '../../../core/time';
import type { ChannelObject } from '../../../model/media/ChannelObject';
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
import { SwimlaneItemType } from '../data/Swimlane';
import { TileMarks } from '../info/TileIcons';
import { MediaTile } from './MediaTile';

function showTile(
  media: MediaObject,
  getChannelById = (): ChannelObject | undefined => undefined,
  getCurrentEvent: () => Promise<unknown> = () => new Promise(() => {}),
): Element {
  media.isBlocked = () => false;
  bindFakePlatform();
  bindFakeModelContext({ configuration: {} });
  bindServices({
    catalog: serviceWith({ getPictureUrl: () => 'gone.jpg', getChannelById, getCurrentEvent }),
    customer: serviceWith({}),
    pvr: serviceWith({ getCachedData: () => undefined }),
    configuration: { timeFormat: 'HH:mm' },
  });
  return render(<MediaTile index={0} itemType={SwimlaneItemType.Default} media={media} />).container;
}

it.each<{ what: string; media: MediaObject; place: string }>([
  { what: 'film', media: new TitleObject('film', 'Harbour'), place: '.tile-cover' },
  { what: 'channel', media: channelOf('Harbour'), place: '.tile-channel' },
])('the name of a $what stands in for a picture that does not come', ({ media, place }) => {
  const tile = showTile(media);
  const nameInPicture = () => tile.querySelector(place)?.textContent;
  expect(nameInPicture() || undefined).toBeUndefined();
  for (const picture of tile.querySelectorAll('img')) fireEvent.error(picture);
  expect(nameInPicture()).toBe('Harbour');
});

it.each([true, false])('the logo of a channel shows that it may be watched here: %s', (isAvailableByPolicy) => {
  // A row's own record says nothing of it.
  const tile = showTile(channelOf('Harbour'), () => Object.assign(channelOf('Harbour'), { isAvailableByPolicy }));
  expect(tile.querySelector('.tile-logo')?.matches('.tile-withheld')).toBe(!isAvailableByPolicy);
});

it('a channel has the marks of what is on', async () => {
  const event = airingOf(new TitleObject('news', 'News'), new Date(0), new Date(Date.now() + HOUR_MS));
  event.isBlocked = () => false;
  Object.defineProperty(event, 'hasTstv', { value: true });
  const tile = showTile(channelOf('Harbour'), undefined, async () => event);
  await waitFor(() => expect(tile.querySelector('.tile-info [data-icon=icon_restart]')).not.toBeNull());
});

it('a film loses its lock with the PIN, and has it again when it is switched back', () => {
  const film = new TitleObject('film', 'Harbour');
  const tile = showTile(film);
  const isLockShown = (isBlocked: boolean) => {
    film.isBlocked = () => isBlocked;
    act(() => mw.catalog.notify(CatalogEvent.PCSettingsChanged, PCChangeStatus.NeedRefresh));
    return tile.querySelector('img') === null;
  };
  expect([true, false, true].map(isLockShown)).toEqual([true, false, true]);
});

it.each([
  { what: 'shows how far it has aired', viewedProgress: 0, hideProgress: false, isMarked: false },
  { what: 'shows how far it was watched', viewedProgress: 0.1, hideProgress: false, isMarked: true },
  { what: 'is missing', viewedProgress: 0, hideProgress: true, isMarked: true },
])('a programme that is on is marked so where its bar $what: $isMarked', ({ isMarked, hideProgress, ...fields }) => {
  const event = airingOf(
    new TitleObject('news', 'News'),
    new Date(Date.now() - HOUR_MS),
    new Date(Date.now() + HOUR_MS),
  );
  Object.defineProperty(event, 'viewedProgress', { value: fields.viewedProgress });
  showTile(event);
  const marks = render(<TileMarks media={event} itemType={SwimlaneItemType.Default} hideProgress={hideProgress} />);
  expect(marks.container.querySelector('[data-testid=tag_now]') !== null).toBe(isMarked);
});
