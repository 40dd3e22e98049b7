// @vitest-environment jsdom
import { expect, it } from 'vitest';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { channelOf } from '../../../testing/catalogStage';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { fireEvent, render } from '../../../testing/render';
import { SwimlaneItemType } from '../data/Swimlane';
import { MediaTile } from './MediaTile';

function showTile(media: MediaObject, getChannelById = (): ChannelObject | undefined => undefined): Element {
  media.isBlocked = () => false;
  bindFakePlatform();
  bindFakeModelContext({ configuration: {} });
  bindFakeMiddleware({
    catalog: { getPictureUrl: () => 'gone.jpg', getChannelById, getCurrentEvent: () => new Promise(() => {}) },
    configuration: {},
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
