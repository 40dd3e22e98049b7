// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { SportMetadata, TeamObject } from '../../../model/media/metadata';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { channelOf } from '../../../testing/catalogStage';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { airingOf, game, liveEventOf } from '../../../testing/mediaRecords';
import { fireEvent, render, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { MobileMediaTile } from './MobileMediaTile';

beforeEach(() => {
  const liveEventStatusUpdater = { usesApi: false, addListener: () => {}, removeListener: () => {} };
  bindFakePlatform();
  bindFakeModelContext({ nowMs: () => 150_000, liveEventStatusUpdater, configuration: { liveEventLiveTimeWindow: 0 } });
  bindServices({
    catalog: serviceWith({ getPictureUrl: () => '', getChannelById: () => undefined }),
    customer: serviceWith({}),
    pvr: serviceWith({ getCachedData: () => undefined }),
    configuration: { timeFormat: 'HH:mm', dateFormat: 'DD/MM' },
  });
});

it('among what the viewer has chosen a live match shows who plays, also where it is locked', () => {
  const teams = ['Hosts', 'Guests'].map((name) => new TeamObject({ name, isHome: name === 'Hosts' }));
  const event = Object.assign(game(), { metadata: Object.assign(new SportMetadata(), { teams }) });
  const match = liveEventOf({ event });
  match.isBlocked = () => true;
  const { container } = render(<MobileMediaTile media={match} hideProgress onPress={() => {}} />);
  expect(container.querySelector('.tile-poster')?.textContent).toBe('HostsGuests');
});

it.each([
  { hideProgress: false, expected: ['12:00', 1] },
  { hideProgress: true, expected: [undefined, 0] },
])('where progress is hidden ($hideProgress), a programme has neither its start nor a bar', (props) => {
  const [start, end] = [new Date(2030, 5, 10, 12), new Date(2030, 5, 10, 13)];
  bindFakeModelContext({ nowMs: () => start.getTime() + 60_000 });
  const event = airingOf(new TitleObject('news', 'News'), start, end);
  event.isBlocked = () => false;
  const { container } = render(<MobileMediaTile media={event} hideProgress={props.hideProgress} onPress={() => {}} />);
  const found = [
    container.querySelector('.list-tile-start')?.textContent,
    container.querySelectorAll('.progress-bar').length,
  ];
  expect(found).toEqual(props.expected);
});

it('the arrow beside a channel does what the channel does', () => {
  const onPress = vi.fn();
  const channel = channelOf('Harbour');
  channel.isBlocked = () => false;
  render(<MobileMediaTile media={channel} onPress={onPress} />);
  for (const button of screen.getAllByRole('button', { name: 'Harbour' })) fireEvent.click(button);
  expect(onPress.mock.calls).toEqual([[channel], [channel]]);
});
