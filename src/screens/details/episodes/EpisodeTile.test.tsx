// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { TitleType } from '../../../model/media/mediaTypes';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { airingOf } from '../../../testing/mediaRecords';
import { render } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { EpisodeTile } from './EpisodeTile';

it('an episode that the guide lists twice tells when each of them airs', () => {
  bindFakePlatform();
  bindFakeModelContext({ configuration: {} });
  bindServices({
    catalog: serviceWith({ getPictureUrl: () => '', getChannelById: () => undefined }),
    configuration: { timeFormat: 'HH:mm', dateFormat: 'DD/MM/YYYY' },
  });
  const tellTime = (hour: number) => {
    const title = new TitleObject(`at ${hour}`, 'Harbour', TitleType.EPG);
    title.isBlocked = () => false;
    title.events = [airingOf(title, new Date(2020, 1, 1, hour), new Date(2020, 1, 1, hour + 1))];
    return render(<EpisodeTile episode={title} revision={0} />).container.textContent;
  };
  expect(tellTime(9)).toContain('09:00');
  expect(tellTime(20)).toContain('20:00');
});
