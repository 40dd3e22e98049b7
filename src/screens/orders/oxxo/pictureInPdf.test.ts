import { expect, it } from 'vitest';
import { putPictureInPdf } from './pictureInPdf';

it('says where in the file each object and the picture lie', async () => {
  const jpeg = new Blob([new Uint8Array([0xff, 0xd8, 0x80, 0x0a, 0xff, 0xd9])]);
  const document = putPictureInPdf(jpeg, { width: 30, height: 40 }, { width: 3, height: 4 });
  const text = Buffer.from(await document.arrayBuffer()).toString('latin1');

  const tableStart = Number(/startxref\n(\d+)/.exec(text)?.[1]);
  const offsets = [...text.slice(tableStart).matchAll(/(\d{10}) 00000 n \n/g)].map(([, offset]) => Number(offset));
  expect(text.slice(tableStart)).toMatch(/^xref\n0 6\n/);
  expect(offsets.map((offset) => text.slice(offset, offset + 7))).toEqual([1, 2, 3, 4, 5].map((id) => `${id} 0 obj`));
  expect(text).toContain('/Length 6 >>\nstream\n\xff\xd8\x80\n\xff\xd9\nendstream');
});
