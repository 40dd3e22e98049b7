// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { ChannelObject } from '../../model/media/ChannelObject';
import { Picture } from '../../model/pictures/Picture';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import type { PictureUrlParams } from '../../services/catalog/pictureUrl';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { renderHook } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { useStationPictureUrl } from './ChannelPicture';

it.each([
  { types: ['Logo', 'LOGOHORIZONTAL'], shown: undefined },
  { types: ['Logo', 'background-horizontal'], shown: 'background-horizontal' },
])('of $types a radio station shows $shown', ({ types, shown }) => {
  bindFakePlatform();
  const configuration = {
    getPictureTypes: (_: string, type: string) => (type === 'logo' ? ['Logo', 'LogoHorizontal'] : []),
  };
  bindFakeModelContext({ configuration });
  const getPictureUrl = ({ media }: PictureUrlParams) => ('pictures' in media ? media.pictures[0]?.url : undefined);
  bindServices({ configuration, catalog: { getPictureUrl } });
  const station = new ChannelObject('jazz', 'Jazz', '', 805);
  Object.assign(station, { pictures: types.map((type) => new Picture(type, type)) });
  expect(renderHook(() => useStationPictureUrl(station)).result.current).toBe(shown);
});
