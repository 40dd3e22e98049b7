// @vitest-environment jsdom
import { expect, it } from 'vitest';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { channelOf } from '../../../testing/catalogStage';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { fireEvent, render } from '../../../testing/render';
import { SwimlaneItemType } from '../data/Swimlane';
import { MediaTile } from './MediaTile';

it.each<{ what: string; media: MediaObject; place: string }>([
  { what: 'film', media: new TitleObject('film', 'Harbour'), place: '.tile-cover' },
  { what: 'channel', media: channelOf('Harbour'), place: '.tile-channel' },
])('the name of a $what stands in for a picture that does not come', ({ media, place }) => {
  media.isBlocked = () => false;
  bindFakePlatform();
  bindFakeModelContext({ configuration: {} });
  bindFakeMiddleware({
    catalog: { getPictureUrl: () => 'gone.jpg', getCurrentEvent: () => new Promise(() => {}) },
    configuration: {},
  });
  const { container } = render(<MediaTile index={0} itemType={SwimlaneItemType.Default} media={media} />);
  const nameInPicture = () => container.querySelector(place)?.textContent;
  expect(nameInPicture() || undefined).toBeUndefined();
  for (const picture of container.querySelectorAll('img')) fireEvent.error(picture);
  expect(nameInPicture()).toBe('Harbour');
});
