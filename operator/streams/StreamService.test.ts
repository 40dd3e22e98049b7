/*
 * Checks the stream service from outside, by asking for paths at a fixed moment and reading the
 * bytes that come back. One part follows segment times across loops, another moves the clock to
 * see the live window slide. The last goes from an address to the master playlist, on to the media
 * playlists and then to the segments, comparing the names with the DASH manifest on the way.
 * `answer` makes a new service for each call, so no test depends on files cached by another.
 */
import { readFileSync } from 'node:fs';
import { describe, expect, it } from 'vitest';
import { clipFiles } from './clipFiles';
import { Keyring } from './Keyring';
import { StreamService } from './StreamService';
import type { StreamSubject } from './streamSource';
import { parseStreamPath, streamUrl } from './streamSource';
import type { ClipName } from './tracks';
import { ADS_CLIP, CLIP_NAMES, LANGUAGES, RENDITIONS } from './tracks';

/**
 * One second into a two-second segment, so the segment that began at 20:00:00 is still incomplete
 * and the newest one served is `ON_AIR - 1`.
 */
const NOW_MS = Date.parse('2031-03-04T20:00:01Z');
/** The segment that is being broadcast at that moment. */
const ON_AIR = Math.floor(NOW_MS / 2000);

function answer(path: string, nowMs = NOW_MS) {
  return new StreamService({ clock: { nowMs: () => nowMs }, keyring: new Keyring('secret') }).answer(path);
}

/**
 * The path is given to `expect` as its message, so a failure inside a loop tells which address was
 * refused.
 */
function bodyOf(path: string, nowMs = NOW_MS): Buffer {
  const { status, body = '' } = answer(path, nowMs);
  expect(status, path).toBe(200);
  return Buffer.from(body);
}

function addressesIn(playlist: Buffer): string[] {
  // Takes the value of a `URI` attribute, or else a whole line that is neither empty nor a tag.
  // `uri` is undefined for a plain line, hence the fallback.
  return [...String(playlist).matchAll(/URI="([^"]+)"|^[^#\n].*/gm)].map(([line, uri]) => uri ?? line);
}

/** Reads by fixed offsets, to share nothing with the code that writes. All samples of a fragment are equally long. */
function timesOf(segment: Buffer) {
  // `indexOf` finds the four letters of the box type; adding 8 skips these and the four bytes of
  // version and flags. In `tfhd`, 4 more bytes skip the track id and lead to the default sample
  // duration.
  const field = (box: string, offset: number) => segment.indexOf(box) + 8 + offset;
  const start = Number(segment.readBigUInt64BE(field('tfdt', 0)));
  const length = segment.readUInt32BE(field('trun', 0)) * segment.readUInt32BE(field('tfhd', 4));
  return { sequence: segment.readUInt32BE(field('mfhd', 0)), start, end: start + length };
}

describe('the timeline', () => {
  it.each([
    ...CLIP_NAMES.flatMap((_, id) =>
      RENDITIONS.map(({ name }) => ({ track: `${id}/video-${name}`, timescale: 90_000 })),
    ),
    ...LANGUAGES.map(({ code }) => ({ track: `1/sound-${code}`, timescale: 48_000 })),
  ])('of $track runs through the loops without a gap, and with the clock', ({ track, timescale }) => {
    let previous = timesOf(bodyOf(`live/${track}/${ON_AIR - 20}.m4s`));
    for (let number = ON_AIR - 19; number < ON_AIR; number++) {
      const times = timesOf(bodyOf(`live/${track}/${number}.m4s`));
      expect(times).toMatchObject({ start: previous.end, sequence: previous.sequence + 1 });
      // Sound is cut at whole frames of 1024 samples, so a segment may start up to about 21 ms
      // away from its nominal time of `number * 2` seconds.
      expect(Math.abs(times.start / timescale - number * 2)).toBeLessThan(1024 / 48_000);
      previous = times;
    }
  });

  it.each([
    ['on-demand/7200/film/subtitles-en/3000.vtt', '01:40:00.000 --> 01:40:01.999\nStream time 01:40:00'],
    [`live/1/subtitles-he/${ON_AIR - 1}.vtt`, '536227:59:58.000 --> 536227:59:59.999\nזמן השידור 19:59:58'],
  ])('is told by the subtitles of %s', (path, cue) => {
    expect(String(bodyOf(path))).toContain(cue);
  });
});

it.each(RENDITIONS)('decodes the advertisements in $name with the header of any film', (rendition) => {
  // The size of a box stands in the four bytes before its type and counts itself, hence the `- 4`
  // at both places. What is compared is the type and the whole content of the box.
  const decoderSettingsOf = (clip: ClipName) => {
    const file = readFileSync(clipFiles.video(clip, rendition));
    const start = file.indexOf('avcC');
    return file.toString('hex', start, start + file.readUInt32BE(start - 4) - 4);
  };
  // Films with advertisements mix fragments of two clips under one init segment, which comes from
  // the film's clip. Different settings would leave the spots undecodable.
  expect(new Set(CLIP_NAMES.map(decoderSettingsOf))).toEqual(new Set([decoderSettingsOf(ADS_CLIP)]));
});

describe('a live window', () => {
  // The window holds 300 segments of 2 s. At 20:00:01 the last complete one ends at 20:00:00, so
  // the first starts at 19:50:00; one second later, another is complete and both ends move by 2 s.
  it.each([
    { laterS: 0, start: '19:50:00', last: ON_AIR - 1 },
    { laterS: 1, start: '19:50:02', last: ON_AIR },
    { laterS: 3600, start: '20:50:00', last: ON_AIR + 1799 },
  ])('holds the last ten minutes, $laterS s later', ({ laterS, start, last }) => {
    const nowMs = NOW_MS + laterS * 1000;
    const playlist = String(bodyOf('live/1/video-720p/playlist.m3u8', nowMs));
    expect(playlist).toContain(`PROGRAM-DATE-TIME:2031-03-04T${start}.000Z\n#EXTINF:2,\n${last - 299}.m4s\n`);
    expect(playlist).toContain(`MEDIA-SEQUENCE:${last - 299}\n`);
    expect(playlist.endsWith(`\n${last}.m4s\n`)).toBe(true);

    // The playlist starts at `last - 299`, yet `last - 301` is still served, so a client holding a
    // slightly older playlist can finish. The segment after the last does not exist yet.
    const statuses = [-320, -301, 0, 1].map((step) => answer(`live/1/video-720p/${last + step}.m4s`, nowMs).status);
    expect(statuses).toEqual([404, 200, 200, 404]);
    expect(String(bodyOf('live/1/manifest.mpd', nowMs))).toContain(`value="${new Date(nowMs).toISOString()}"`);
  });

  it('has a whole, new thumbnail for each segment up to the edge', () => {
    const [before, last] = [2, 1].map((back) => bodyOf(`live/1/thumbnails/${ON_AIR - back}.jpg`).toString('hex'));
    // A JPEG file begins with `ffd8` and ends with `ffd9`, so a truncated picture fails here.
    expect(last).toMatch(/^ffd8.*ffd9$/);
    expect(last).not.toBe(before);
  });
});

describe('addresses', () => {
  // The first id needs escaping in an address, and 51 s is no whole number of 2 s segments.
  it.each<{ subject: StreamSubject; tracks: number }>([
    { subject: { kind: 'live', id: 'a/b ?ש', isRadio: false }, tracks: 8 },
    { subject: { kind: 'live', id: 'radio-1', isRadio: true }, tracks: 2 },
    { subject: { kind: 'onDemand', id: 'film', durationS: 51 }, tracks: 8 },
    { subject: { kind: 'onDemand', id: 'sponsored', durationS: 60, hasAds: true }, tracks: 8 },
    { subject: { kind: 'onDemand', id: 'reel', durationS: 24, isUpright: true }, tracks: 6 },
    { subject: { kind: 'onDemand', id: 'special', durationS: 60, hasSpecialTracks: true }, tracks: 12 },
    { subject: { kind: 'rolling', id: 'on-now', startS: NOW_MS / 1000 - 61 }, tracks: 8 },
  ])('carry the subject $subject.id, and lead to all that its manifests name', ({ subject, tracks }) => {
    const path = new URL(streamUrl('http://127.0.0.1', subject, 'hls')).pathname.replace('/streams/', '');
    expect(parseStreamPath(path)?.subject).toEqual(subject);
    const beside = (name: string) => path.replace('master.m3u8', name);

    const playlists = new Set(addressesIn(bodyOf(path)));
    expect(playlists.size).toBe(tracks);
    const dash = String(bodyOf(beside('manifest.mpd')));
    for (const playlist of playlists) {
      const names = addressesIn(bodyOf(beside(playlist))).map((name) => playlist.replace('playlist.m3u8', name));
      // The first two names cover the init segment, where a playlist has one, and the first media
      // segment; the last covers the far end of the range.
      for (const name of [...names.slice(0, 2), ...names.slice(-1)]) {
        expect(bodyOf(beside(name)).length).toBeGreaterThan(0);
        // Turns `video-360p/12.m4s` into the template `video-360p/$Number$.m4s`; init names have
        // no number and stay as they are. The function keeps the dollar signs from being read as
        // replacement patterns.
        expect(dash).toContain(`"${name.replace(/\/\d+\./, () => '/$Number$.')}"`);
      }
    }
  });

  // Two of these sit just past an edge: a programme that began 61 s ago has 30 complete segments,
  // 0 to 29, and so has a film of 60 s.
  it.each([
    '',
    'live/1/',
    'live/%E0/master.m3u8',
    'live/1/../../clips/sound-en.mp4',
    'live/1/sound-en/../sound-he/init.mp4',
    'live/1/sound-fr/init.mp4',
    'live/1/subtitles-en/init.mp4',
    'radio/1/video-360p/init.mp4',
    'protected/live/1/master.m3u8',
    `rolling/${NOW_MS / 1000 - 61}/on-now/video-360p/30.m4s`,
    'on-demand/0/film/master.m3u8',
    'on-demand/999999999/film/video-360p/playlist.m3u8',
    'on-demand/60/film/video-360p/30.m4s',
    'on-demand/60/film/video-360p/-1.m4s',
    'on-demand/60/film/video-360p/1.vtt',
  ])('like "%s" are not found', (path) => {
    expect(answer(path).status).toBe(404);
  });
});
