// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { SportMetadata, TeamObject } from '../../../model/media/metadata';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { game, liveEventOf } from '../../../testing/mediaRecords';
import { render } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { MobileMediaTile } from './MobileMediaTile';

it('among what the viewer has chosen a live match shows who plays, also where it is locked', () => {
  const liveEventStatusUpdater = { usesApi: false, addListener: () => {}, removeListener: () => {} };
  bindFakePlatform();
  bindFakeModelContext({ nowMs: () => 150_000, liveEventStatusUpdater, configuration: { liveEventLiveTimeWindow: 0 } });
  bindServices({
    catalog: serviceWith({ getPictureUrl: () => '' }),
    customer: serviceWith({}),
    pvr: serviceWith({}),
    configuration: { timeFormat: 'HH:mm', dateFormat: 'DD/MM' },
  });
  const teams = ['Hosts', 'Guests'].map((name) => new TeamObject({ name, isHome: name === 'Hosts' }));
  const event = Object.assign(game(), { metadata: Object.assign(new SportMetadata(), { teams }) });
  const match = liveEventOf({ event });
  match.isBlocked = () => true;
  const { container } = render(<MobileMediaTile media={match} hideProgress onPress={() => {}} />);
  expect(container.querySelector('.tile-poster')?.textContent).toBe('HostsGuests');
});
