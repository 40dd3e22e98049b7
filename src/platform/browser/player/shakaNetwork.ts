import type shaka from 'shaka-player';
import type { Shaka } from './loadShaka';
import type { StreamCredentials } from './StreamCredentials';
import { addCredentials } from './StreamCredentials';
import type { RetryEvent, ShakaError } from './shakaErrors';
import { isFinalAnswer, isWorthRetrying } from './shakaErrors';
import { withoutTileSizes } from './thumbnails';

const RETRY_DELAY_S = 1;

export function setUpNetwork({ net, util }: Shaka, player: shaka.Player, getStreams: () => StreamCredentials[]): void {
  player.configure('streaming.failureCallback', (error: ShakaError) => {
    if (isWorthRetrying(error, player.isDynamic())) player.retryStreaming(RETRY_DELAY_S);
  });

  const network = player.getNetworkingEngine();
  network?.registerRequestFilter((type, request) => addCredentials(type, request, getStreams()));
  network?.addEventListener('retry', (event: RetryEvent) => {
    if (event.error && isFinalAnswer(event.error)) event.preventDefault();
  });
  network?.registerResponseFilter((type, response, context) => {
    if (type === net.NetworkingEngine.RequestType.LICENSE) {
      for (const stream of getStreams()) stream.noteLicenceFrom(response.originalUri);
    }
    if (context?.type !== net.NetworkingEngine.AdvancedRequestType.MASTER_PLAYLIST) return;
    response.data = util.StringUtils.toUTF8(withoutTileSizes(util.StringUtils.fromUTF8(response.data)));
  });
}
