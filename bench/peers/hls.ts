/*
 * Lets `zapByKeys` switch channels on a single hls.js player.
 */
import { HlsPlayer } from './HlsPlayer';
import { zapByKeys } from './zapByKeys';

const player = new HlsPlayer(document.body);

void zapByKeys((url) => player.play(url));
