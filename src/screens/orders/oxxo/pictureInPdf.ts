import type { Size } from '../../../model/pictures/Picture';

/** A document of one page, which the JPEG fills. The page's size is in points, 72 to an inch. */
export function putPictureInPdf(jpeg: Blob, picture: Size, page: Size): Blob {
  const parts: (string | Blob)[] = [];
  const offsets: number[] = [];
  let length = 0;
  const write = (...added: (string | Blob)[]) => {
    for (const part of added) length += typeof part === 'string' ? part.length : part.size;
    parts.push(...added);
  };
  const writeObject = (...content: (string | Blob)[]) => {
    offsets.push(length);
    write(`${offsets.length} 0 obj\n`, ...content, '\nendobj\n');
  };
  const drawing = `${page.width} 0 0 ${page.height} 0 0 cm /Picture Do`;

  write('%PDF-1.4\n');
  writeObject('<< /Type /Catalog /Pages 2 0 R >>');
  writeObject('<< /Type /Pages /Kids [3 0 R] /Count 1 >>');
  writeObject(
    `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${page.width} ${page.height}]`,
    ' /Resources << /XObject << /Picture 4 0 R >> >> /Contents 5 0 R >>',
  );
  writeObject(
    `<< /Type /XObject /Subtype /Image /Width ${picture.width} /Height ${picture.height} /ColorSpace /DeviceRGB`,
    ` /BitsPerComponent 8 /Filter /DCTDecode /Length ${jpeg.size} >>\nstream\n`,
    jpeg,
    '\nendstream',
  );
  writeObject(`<< /Length ${drawing.length} >>\nstream\n${drawing}\nendstream`);

  const tableStart = length;
  const count = offsets.length + 1;
  write(`xref\n0 ${count}\n0000000000 65535 f \n`);
  for (const offset of offsets) write(`${`${offset}`.padStart(10, '0')} 00000 n \n`);
  write(`trailer\n<< /Size ${count} /Root 1 0 R >>\nstartxref\n${tableStart}\n%%EOF\n`);
  return new Blob(parts, { type: 'application/pdf' });
}
