/*
 * Picks who serves a playback, from the settings, the address and the kind of media. The request
 * router comes first, then the plain address when the library is off or has no part in it, and
 * last the library, with or without the search for a home cache.
 */
import type { PlaybackAsset } from '../../backoffice/core/playback/PlaybackSession';
import { mw } from '../../core/mw';
import { trimUrlProtocol } from '../../core/url';
import type { MediaObject } from '../../model/media/MediaObject';
import { MediaType } from '../../model/media/mediaTypes';
import { BPKSessionManager } from './BPKSessionManager';
import type { CDNSessionManager } from './CDNSession';
import { DummyCDNSessionManager } from './DummyCDNSessionManager';
import { GenericRequestRouter } from './GenericRequestRouter';
import { NanoBPKSessionManager } from './NanoBPKSessionManager';

type Media = Pick<MediaObject, 'getType'>;

/** A new one for each playback. */
async function getCDNSessionManager(media: Media, asset: PlaybackAsset): Promise<CDNSessionManager> {
  const { GRREnabled, BPKEnabled, nanoCDNEnabled, nanoCDNHost, bpkDomainNames } = mw.configuration;
  // Audio is routed too: only the library leaves it out.
  if (GRREnabled && isSessionRequired(asset)) return new GenericRequestRouter();
  if (!BPKEnabled || !isBPKSessionRequired(media, asset)) return new DummyCDNSessionManager();
  if (nanoCDNEnabled) {
    // Must come before createSession(), which waits for the discovery that is started here.
    NanoBPKSessionManager.init(nanoCDNHost, bpkDomainNames);
    return new NanoBPKSessionManager();
  }
  BPKSessionManager.init();
  return new BPKSessionManager();
}

/** Whether the address belongs to the delivery network. Unless the settings name one, every web address does. */
function isSessionRequired({ url }: PlaybackAsset): boolean {
  if (!url.startsWith('http')) return false;
  const { protocol, path } = mw.configuration.playbackCdnURL;
  if (!path) return true;
  // With path 'cdn' and protocol 'https', an http address on cdn is turned down; with an empty
  // protocol it passes.
  return protocol ? url.startsWith(`${protocol}://${path}`) : trimUrlProtocol(url).startsWith(path);
}

function isBPKSessionRequired(media: Media, asset: PlaybackAsset): boolean {
  return media.getType() !== MediaType.Audio && isSessionRequired(asset);
}

export const CDNSessionManagerFactory = { getCDNSessionManager, isSessionRequired, isBPKSessionRequired };
