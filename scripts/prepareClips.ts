/** Draws, composes and encodes the clips that the local operator streams. They are committed: only this needs ffmpeg. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { createCanvas } from '@napi-rs/canvas';
import { HEIGHT, TURN, WIDTH } from '../operator/streams/authoring/landscape';
import { SCENES } from '../operator/streams/authoring/scenes';
import { renderTune } from '../operator/streams/authoring/tunes';
import { clipFiles } from '../operator/streams/clipFiles';
import type { ClipName, LanguageCode, Rendition, Sheet } from '../operator/streams/tracks';
import {
  ADS_CLIP,
  CLIP_NAMES,
  LANGUAGES,
  LOOP_S,
  RENDITIONS,
  SEGMENT_S,
  SEGMENTS_PER_LOOP,
  SHEETS,
  SOUND,
  THUMBNAILS,
  UPRIGHT_CLIP,
  UPRIGHT_RENDITIONS,
  VIDEO,
} from '../operator/streams/tracks';

/** Lower is better and bigger. All clips together must stay under 5.5 MiB. */
const RATE_FACTOR = 27.5;
const AAC_FRAME_SAMPLES = 1024;

function flags(options: Record<string, string | number>): string[] {
  return Object.entries(options).flatMap(([name, value]) => [`-${name}`, `${value}`]);
}

async function ffmpeg(args: string[], input: Iterable<Uint8Array>): Promise<void> {
  const child = spawn('ffmpeg', ['-y', '-loglevel', 'error', ...args], { stdio: ['pipe', 'inherit', 'inherit'] });
  await once(child, 'spawn').catch((cause) => {
    throw new Error('Preparing the clips needs ffmpeg, with libx264, on the PATH', { cause });
  });
  const [[exitCode]] = await Promise.all([once(child, 'close'), pipeline(input, child.stdin)]);
  if (exitCode !== 0) throw new Error(`ffmpeg ended with ${exitCode}`);
}

/** An upright clip shows the middle of a scene. */
function sizeOf(clip: ClipName): { readonly width: number; readonly height: number } {
  return clip === UPRIGHT_CLIP ? { width: HEIGHT, height: WIDTH } : { width: WIDTH, height: HEIGHT };
}

function* drawFrames(clip: ClipName): Generator<Uint8Array> {
  const count = LOOP_S * VIDEO.frameRate;
  const { width, height } = sizeOf(clip);
  const canvas = createCanvas(width, height);
  const context = canvas.getContext('2d');
  const scale = height / HEIGHT;
  context.setTransform(scale, 0, 0, scale, (width - scale * WIDTH) / 2, 0);
  for (let index = 0; index < count; index++) {
    context.clearRect(0, 0, WIDTH, HEIGHT);
    SCENES[clip]({ context, phase: (TURN * index) / count });
    yield Buffer.from(canvas.data());
  }
}

function videoOutput(clip: ClipName, rendition: Rendition): string[] {
  const options = flags({
    vf: `scale=${rendition.width}:${rendition.height}:out_color_matrix=bt709,format=yuv420p`,
    colorspace: 'bt709',
    color_primaries: 'bt709',
    color_trc: 'bt709',
    'c:v': 'libx264',
    'profile:v': 'high',
    // The manifests declare the level, as the last byte of the codec's name.
    level: Number.parseInt(rendition.codec.slice(-2), 16),
    preset: 'veryslow',
    refs: 4,
    crf: RATE_FACTOR,
    // The third mode of adaptive quantisation spends on smooth, dark skies, which would otherwise show bands.
    'x264-params': `keyint=${SEGMENT_S * VIDEO.frameRate}:scenecut=0:aq-mode=3:bframes=5`,
    video_track_timescale: VIDEO.timescale,
    // Negative offsets let a segment's first picture be shown at its decode time, with no edit list.
    movflags: 'frag_keyframe+empty_moov+default_base_moof+negative_cts_offsets+skip_trailer',
  });
  return [...options, clipFiles.video(clip, rendition)];
}

async function prepareVideo(clip: ClipName): Promise<void> {
  const { width, height } = sizeOf(clip);
  const renditions = clip === UPRIGHT_CLIP ? UPRIGHT_RENDITIONS : RENDITIONS;
  const input = flags({ f: 'rawvideo', pix_fmt: 'rgba', s: `${width}x${height}`, r: VIDEO.frameRate, i: '-' });
  await ffmpeg([...input, ...renditions.flatMap((rendition) => videoOutput(clip, rendition))], drawFrames(clip));
}

async function prepareThumbnails(clip: ClipName, sheet: Sheet): Promise<void> {
  const { columns, rows } = sheet;
  const { width, height } = THUMBNAILS;
  const picture = createCanvas(WIDTH, HEIGHT);
  const canvas = createCanvas(columns * width, rows * height);
  const context = canvas.getContext('2d');
  context.imageSmoothingQuality = 'high';
  const images: Buffer[] = [];
  for (let segment = 0; segment < SEGMENTS_PER_LOOP; segment++) {
    const tile = segment % (columns * rows);
    SCENES[clip]({ context: picture.getContext('2d'), phase: (TURN * segment) / SEGMENTS_PER_LOOP });
    context.drawImage(picture, (tile % columns) * width, Math.floor(tile / columns) * height, width, height);
    if (tile === columns * rows - 1) images.push(await canvas.encode('jpeg', 80));
  }
  await writeFile(clipFiles.thumbnails(clip, sheet), Buffer.concat(images));
}

/**
 * Encodes the tune three times over and keeps the middle: an AAC frame overlaps its neighbours, so the frames at
 * the ends of an encoding would click where the loop closes.
 */
async function prepareSound(language: LanguageCode, scratch: string): Promise<void> {
  const tune = renderTune(language);
  const bytes = new Uint8Array(tune.buffer);
  const threeLoops = join(scratch, `${language}.aac`);
  const input = flags({ f: 'f32le', ar: SOUND.sampleRate, ac: 1, i: '-' });
  const encoding = flags({ 'c:a': 'aac', ac: SOUND.channels, 'b:a': '48k' });
  await ffmpeg([...input, ...encoding, threeLoops], [bytes, bytes, bytes]);

  const frames = tune.length / AAC_FRAME_SAMPLES;
  // The encoder puts one frame of its own before the sound.
  const first = 1 + frames;
  const cutting = flags({
    i: threeLoops,
    c: 'copy',
    'bsf:a': `noise=drop=not(between(n\\,${first}\\,${first + frames - 1})),setts=ts=PTS-STARTPTS,aac_adtstoasc`,
    // This muxer cuts by the time since the start, not since the last cut, so no fragment is a whole frame off.
    f: 'hls',
    hls_time: SEGMENT_S,
    hls_segment_type: 'fmp4',
    hls_flags: 'single_file',
    hls_segment_filename: clipFiles.sound(language),
  });
  await ffmpeg([...cutting, join(scratch, `${language}.m3u8`)], []);
}

const scratch = await mkdtemp(join(tmpdir(), 'clips-'));
try {
  for (const { code } of LANGUAGES) await prepareSound(code, scratch);
  for (const clip of CLIP_NAMES) {
    console.log(`Preparing ${clip}`);
    for (const sheet of Object.values(SHEETS)) await prepareThumbnails(clip, sheet);
    await prepareVideo(clip);
  }
  for (const clip of [ADS_CLIP, UPRIGHT_CLIP] as const) await prepareVideo(clip);
} finally {
  await rm(scratch, { recursive: true });
}
