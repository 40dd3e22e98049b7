import { createHmac } from 'node:crypto';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { describe, expect, it } from 'vitest';
import type { Reply } from '../reply';
import { PictureService } from './PictureService';
import type { PictureSubject } from './pictureSource';
import { pictureSourceUrl } from './pictureSource';
import { Studio } from './Studio';

const unsigned = new PictureService({ securityKey: '' });
const signed = new PictureService({ securityKey: 'secret', studio: new Studio() });

function source(subject: Partial<PictureSubject> = {}): string {
  const url = pictureSourceUrl('http://localhost:8080', { kind: 'still', seed: 'one', genre: 'nature', ...subject });
  return encodeURI(url.replace('http://', ''));
}

function sign(path: string, key = 'secret'): string {
  return `${createHmac('sha1', key).update(path).digest('base64url')}=/${path}`;
}

function resize(operations: string, subject?: Partial<PictureSubject>): Promise<Reply> {
  return unsigned.answerResized(`unsafe/${operations}${source(subject)}`);
}

async function decode(reply: Reply) {
  const image = await loadImage(Buffer.from(reply.body ?? ''));
  const context = createCanvas(image.width, image.height).getContext('2d');
  context.drawImage(image, 0, 0);
  return {
    size: `${image.width}x${image.height}`,
    pixelAt: (x: number, y: number) => [...context.getImageData(x, y, 1, 1).data],
  };
}

describe('pictures', { timeout: 30_000 }, () => {
  it.each([
    { operations: '300x200/', size: '300x200', type: 'jpeg' },
    { operations: '320x0/smart/', size: '320x180', type: 'jpeg' },
    { operations: '0x90/filters:format(avif)/', size: '160x90', type: 'avif' },
    { operations: '50x200/filters:stretch()/', size: '50x200', type: 'jpeg' },
    { operations: 'fit-in/320x320/', size: '320x180', type: 'jpeg' },
    { operations: 'fit-in/2080x2080/', size: '1920x1080', type: 'jpeg' },
    { operations: 'fit-in/2080x2080/filters:upscale()/', size: '2080x1170', type: 'jpeg' },
    { operations: 'fit-in/300x200/filters:upscale():fill(blur):format(webp)/', size: '300x200', type: 'webp' },
    { operations: '', size: '1920x1080', type: 'jpeg' },
  ])('answers "$operations" with a $type of $size', async ({ operations, size, type }) => {
    const reply = await resize(operations);
    expect(reply.headers?.['content-type']).toBe(`image/${type}`);
    expect((await decode(reply)).size).toBe(size);
  });

  it('fills the empty area, takes the colour out, and leaves the ground of a logo transparent', async () => {
    const filled = await decode(await resize('fit-in/200x200/filters:fill(blur):grayscale():format(webp)/'));
    const [red = 0, , blue = 0, alpha = 0] = filled.pixelAt(100, 30);
    expect(alpha).toBeGreaterThan(250);
    expect(Math.abs(red - blue)).toBeLessThan(3);

    const path = source({ kind: 'logo', title: 'Channel One' }).replace('localhost:8080/pictures/', '');
    expect((await decode(await unsigned.answerOriginal(path))).pixelAt(0, 0)).toEqual([0, 0, 0, 0]);
  });

  it('draws the same bytes from the same address, and others from another seed or title', async () => {
    const poster = { kind: 'poster', title: 'מי? 100% a/b' } as const;
    const { body } = await resize('100x150/', poster);
    expect((await signed.answerResized(sign(`100x150/${source(poster)}`))).body).toEqual(body);
    expect((await resize('100x150/', { ...poster, seed: 'two' })).body).not.toEqual(body);
    expect((await resize('100x150/', { ...poster, title: 'מה? 100% a/b' })).body).not.toEqual(body);
  });

  it.each([
    { status: 403, when: 'no signature', path: `unsafe/30x20/${source()}` },
    { status: 403, when: 'another key', path: sign(`30x20/${source()}`, 'guess') },
    { status: 403, when: 'a size changed after signing', path: sign(`30x20/${source()}`).replace('30x20', '60x40') },
    { status: 400, when: 'nothing after the signature', path: 'unsafe' },
    { status: 400, when: 'an unknown filter', path: sign(`filters:sepia()/${source()}`) },
    { status: 400, when: 'a negative size', path: sign(`-30x20/${source()}`) },
    { status: 400, when: 'an absurd size', path: sign(`90000x20/${source()}`) },
    { status: 400, when: 'an absurd size that follows from the other side', path: sign(`0x5000/${source()}`) },
    { status: 400, when: 'a foreign source', path: sign('30x20/example.org/cat.jpg') },
    { status: 404, when: 'a missing picture', path: sign(`30x20/${source({ kind: 'missing' })}`) },
  ])('answers $status to $when', async ({ path, status }) => {
    expect((await signed.answerResized(path)).status).toBe(status);
  });
});
