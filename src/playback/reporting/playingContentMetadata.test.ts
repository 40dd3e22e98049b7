/*
 * Checks the names and the artwork for an episode that plays by itself and for a channel with a
 * running programme. A stub in place of the back office builds the picture address, so the result
 * shows which picture was chosen.
 */
import { expect, it, vi } from 'vitest';
import type { BackOfficeAdapter } from '../../backoffice/core/BackOfficeAdapter';
import { boProxy } from '../../backoffice/core/boProxy';
import { ChannelObject } from '../../model/media/ChannelObject';
import { ContentType } from '../../model/media/mediaTypes';
import type { Picture } from '../../model/pictures/Picture';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { airingOf, episodeOf } from '../../testing/mediaRecords';
import { getPlayingContentMetadata } from './playingContentMetadata';

/**
 * Both are equally high, and the url repeats the width, so the expected address proves that the
 * square one won.
 */
const pictures = [1920, 1080].map((width) => ({ url: `${width} wide`, width, height: 1080 }) as Picture);

it('names an episode by its series, and a channel with its programme and the square picture of that', () => {
  bindFakePlatform();
  const getPictureUrl: BackOfficeAdapter['getPictureUrl'] = ({ picture }) => `https://pictures/${picture?.url}`;
  vi.spyOn(boProxy, 'bo', 'get').mockReturnValue({ getPictureUrl } as BackOfficeAdapter);
  const episode = getPlayingContentMetadata(episodeOf(), ContentType.VOD);
  // No artwork is expected: `toEqual` takes a key whose value is undefined as missing, which
  // `toStrictEqual` would not.
  expect(episode).toEqual({ contentTitle: 'Harbour', contentProgram: 'Pilot', contentIsLive: false });

  const programme = Object.assign(airingOf(episodeOf()), { pictures });
  expect(getPlayingContentMetadata(new ChannelObject('one', 'One', '', 1), ContentType.LIVE, programme)).toEqual({
    contentTitle: 'One',
    contentProgram: 'Harbour',
    contentIsLive: true,
    contentArtworkUri: 'https://pictures/1080 wide',
  });
});
