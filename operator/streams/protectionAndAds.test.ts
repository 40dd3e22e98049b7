/*
 * Runs a real operator on a frozen clock and questions it over HTTP. Most checks compare the bytes
 * of a protected or ad-carrying segment with those of the plain one of the same number. The tests
 * share one operator, so a trouble caused in one must be used up before it ends.
 */
import { createDecipheriv } from 'node:crypto';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import { createDeployment } from '../deployment';
import type { Operator } from '../startOperator';
import { startOperator } from '../startOperator';
import { Keyring, keyIdOf } from './Keyring';

const NOW_MS = Date.parse('2031-03-04T20:00:00Z');
/**
 * Grown from the same seed as the operator, so that it accepts the tickets issued here.
 */
const keyring = new Keyring(createDeployment('', 'seed').licenceSecret);
let operator: Operator;

beforeAll(async () => {
  operator = await startOperator({ seed: 'seed', clock: { nowMs: () => NOW_MS } });
});
afterAll(() => operator.close());

async function fetchBytes(path: string): Promise<Buffer> {
  const response = await fetch(`${operator.url}/streams/${path}`);
  expect(response.status, path).toBe(200);
  return Buffer.from(await response.arrayBuffer());
}

/**
 * Starts at the box type, not at the size before it, so the media data begins 4 bytes in.
 */
const dataOf = (segment: Buffer) => segment.subarray(segment.indexOf('mdat'));

describe('a protected stream', () => {
  // Valid for one more millisecond, while the expired case below ends exactly now. The table of
  // cases calls this before beforeAll has run, so it can't depend on the operator.
  const ticketWith = (changes = {}, issuer = keyring) =>
    issuer.issueTicket({ assetId: 'film', streamId: 's1', expiresMs: NOW_MS + 1, ...changes });

  const askLicence = (ticket: string) =>
    fetch(`${operator.url}/licence?streamId=s1&drmTicket=${ticket}`, {
      method: 'POST',
      headers: { [RequestHeadersKeys.ClientAttributes]: 'e30=' },
      body: JSON.stringify({ kids: [keyIdOf('film').toString('base64url')] }),
    });

  it('is opened by the key that its ticket earns', async () => {
    const { keys } = await (await askLicence(ticketWith())).json();
    const clear = await fetchBytes('on-demand/60/film/sound-en/3.m4s');
    const secret = await fetchBytes('protected/on-demand/60/film/sound-en/3.m4s');
    // After "senc" come 4 bytes each of type, flags and count, hence 12, then the first sample's
    // 8-byte IV. Concatenating to a length of 16 fills the block counter with zeros.
    const counter = Buffer.concat([secret.subarray(secret.indexOf('senc') + 12).subarray(0, 8)], 16);
    // Skips the type and takes 64 bytes, four cipher blocks. They must lie within the first
    // sample, as the next one has another counter.
    const startOf = (segment: Buffer) => dataOf(segment).subarray(4, 68);

    // Shows that the bytes were encrypted at all, without which the decryption below would prove
    // less.
    expect(startOf(secret)).not.toEqual(startOf(clear));
    const decipher = createDecipheriv('aes-128-ctr', Buffer.from(keys[0].k, 'base64url'), counter);
    expect(decipher.update(startOf(secret))).toEqual(startOf(clear));
  });

  it('has its pictures encrypted too', async () => {
    const path = 'on-demand/60/film/video-360p/3.m4s';
    expect(dataOf(await fetchBytes(`protected/${path}`)).equals(dataOf(await fetchBytes(path)))).toBe(false);
  });

  // A ticket that fails its own check gets 401; a valid one gets 403 when the key asked for
  // belongs to another asset.
  it.each([
    ['no ticket', '', 401],
    ['a forged ticket', ticketWith({}, new Keyring('guessed')), 401],
    ['an expired ticket', ticketWith({ expiresMs: NOW_MS }), 401],
    ['the ticket of another stream', ticketWith({ streamId: 's2' }), 401],
    ['the ticket of another asset', ticketWith({ assetId: 'other' }), 403],
  ])('gives no key for %s', async (_, ticket, status) => {
    expect((await askLicence(ticket)).status).toBe(status);
  });
});

describe('a stream with advertisements', () => {
  it('shows them exactly where its VMAP says', async () => {
    const vmap = String(await fetchBytes('with-ads/60/film/manifest.mpd?sessionId=1&action=vmap'));
    // Reads a time of day as seconds by placing it on the first day of 1970: 00:00:28 gives 28.
    const secondsOf = (time = '') => (time === 'start' ? 0 : Date.parse(`1970-01-01T${time}Z`) / 1000);
    const announced = vmap
      .split('<vmap:AdBreak ')
      .slice(1)
      .flatMap((adBreak) => {
        const startS = secondsOf(/timeOffset="(.+?)"/.exec(adBreak)?.[1]);
        const lengthS = [...adBreak.matchAll(/<Duration>(.+?)</g)].reduce((sum, [, time]) => sum + secondsOf(time), 0);
        // Turns seconds into numbers of 2-second segments: a break at 28 s that lasts 8 s covers
        // 14 to 17.
        return Array.from({ length: lengthS / 2 }, (_, index) => startS / 2 + index);
      });

    const stitched: number[] = [];
    // 38 segments make 76 s: the film's 60 and 16 of advertisements. The plain stream is asked for
    // at that full length so that each number exists in both.
    for (let number = 0; number < 38; number++) {
      const plain = await fetchBytes(`on-demand/76/film/video-360p/${number}.m4s`);
      if (!plain.equals(await fetchBytes(`with-ads/60/film/video-360p/${number}.m4s`))) stitched.push(number);
    }
    expect(stitched).toEqual([0, 1, 2, 3, 14, 15, 16, 17]);
    expect(announced).toEqual(stitched);
  });
});

it('lets a trouble strike the segments of a stream and spare its manifest', async () => {
  // The trouble strikes once. The playlist is fetched first and must come through without using it
  // up, which leaves it for the segment.
  await operator.control.cause({ kind: 'status', status: 404, service: 'streams', endpoint: 'segment', times: 1 });
  await fetchBytes('on-demand/60/film/video-360p/playlist.m3u8');
  expect((await fetch(`${operator.url}/streams/on-demand/60/film/video-360p/0.m4s`)).status).toBe(404);
});
