import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ContentType, MediaType } from '../../model/media/mediaTypes';
import { PreviewObject } from '../../model/media/PreviewObject';
import { playable, setUpOnDemand } from '../../testing/onDemandStage';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it.each([
  { type: MediaType.Preview, contentType: ContentType.VOD, contentId: undefined, allowRewind: true },
  { type: MediaType.Reel, contentType: ContentType.REEL, contentId: 'clip', allowRewind: undefined },
  { type: MediaType.Test, contentType: ContentType.TEST, contentId: 'clip', allowRewind: true },
  { type: MediaType.Audio, contentType: ContentType.AUDIO, contentId: undefined, allowRewind: true },
])('plays $type without a bookmark', async ({ type, contentType, contentId, allowRewind }) => {
  const youbora = { EnabledYoubora: true, CustomDimensions: [] };
  const { start, stop, native, player, backOffice, saved } = setUpOnDemand({ settings: { youbora } as never });
  backOffice.assetOf = (url) => ({ url, playbackLimitations: { allowPause: true, allowRewind: true } });
  await start(playable(Object.assign(new PreviewObject('clip'), { getType: () => type, metadata: {} })));
  expect(native.records[0]).toMatchObject({ contentType, youbora: { contentId } });
  expect(player.getPlaybackLimitations()?.allowRewind).toBe(allowRewind);
  await stop();
  expect(saved).toEqual([]);
});
