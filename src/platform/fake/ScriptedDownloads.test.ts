import { expect, it, vi } from 'vitest';
import { storedDownload } from '../../testing/downloadRecords';
import { PlayerType } from '../nativePlayer';
import { FakePlayer } from './FakePlayer';
import { bindFakePlatform } from './fakePlatform';
import type { ScriptedDownloads } from './ScriptedDownloads';
import { addScriptedDownloads } from './ScriptedDownloads';

it('reports a downloaded film under the address that was asked for', async () => {
  // Without `contentOf` no stream would play and no ready event would come.
  const native = Object.assign(new FakePlayer(), { contentOf: () => ({ durationS: 60 }) });
  const { downloads, player } = addScriptedDownloads(bindFakePlatform({ player: native }), '');
  (downloads as ScriptedDownloads).keep(storedDownload({ id: 'film' }));
  const urls: string[] = [];
  player.onPlaybackEvent(({ ready }) => void (ready && urls.push(ready.url)));
  await player.setParameters(1, { playerType: PlayerType.MAIN, url: 'download://film' });
  // The stream gets ready on a timer, after `setParameters` has answered.
  await vi.waitFor(() => expect(urls).toEqual(['download://film']));
});
