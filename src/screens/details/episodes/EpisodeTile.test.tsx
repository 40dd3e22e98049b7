// @vitest-environment jsdom
import { beforeEach, expect, it } from 'vitest';
import { mw } from '../../../core/mw';
import { TitleType } from '../../../model/media/mediaTypes';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { airingOf, episodeOf } from '../../../testing/mediaRecords';
import { render } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { EpisodeTile } from './EpisodeTile';
import { EpisodeTileGrosso } from './EpisodeTileGrosso';

beforeEach(() => {
  bindFakePlatform();
  bindFakeModelContext({ configuration: {} });
  bindServices({
    catalog: serviceWith({ getPictureUrl: () => '', getChannelById: () => undefined }),
    configuration: { timeFormat: 'HH:mm', dateFormat: 'DD/MM/YYYY' },
  });
});

it('an episode that the guide lists twice tells when each of them airs', () => {
  const tellTime = (hour: number) => {
    const title = new TitleObject(`at ${hour}`, 'Harbour', TitleType.EPG);
    title.isBlocked = () => false;
    title.events = [airingOf(title, new Date(2020, 1, 1, hour), new Date(2020, 1, 1, hour + 1))];
    return render(<EpisodeTile episode={title} revision={0} />).container.textContent;
  };
  expect(tellTime(9)).toContain('09:00');
  expect(tellTime(20)).toContain('20:00');
});

it.each([
  { where: 'on touch', Tile: EpisodeTile },
  { where: 'on a big screen', Tile: EpisodeTileGrosso },
])('$where a locked episode has no title where an operator hides what is locked', ({ Tile }) => {
  const episode = episodeOf({ title: 'Pilot' });
  episode.isBlocked = () => true;
  const read = () => render(<Tile episode={episode} revision={0} />).container.textContent;
  expect(read()).toContain('Pilot');
  Object.assign(mw.configuration, { lockedItemsHidden: true });
  expect(read()).not.toContain('Pilot');
});
