import { getLocale } from '../../../i18n/locale';
import { saveFile } from '../../../platform/saveFile';
import { TextType } from '../../../ui/foundation/text/TextType';
import { getTextStyle } from '../../../ui/foundation/text/textStyles';
import { encodeBars } from './encodeBars';
import { putPictureInPdf } from './pictureInPdf';

/** A4 in points, and three dots to each. */
const PAGE = { width: 595, height: 842 };
const SCALE = 3;
const MARGIN = 60;
const FONT_SIZE = 14;
const LINE_HEIGHT = 22;
const BARS_HEIGHT = 80;

/** Hands the viewer a PDF. Its text is drawn by the browser, which has the letters of every language. */
export async function saveReceipt(lines: readonly string[], code: string): Promise<void> {
  const picture = drawReceipt(lines, code);
  const jpeg = await new Promise<Blob | null>((resolve) => picture.toBlob(resolve, 'image/jpeg', 0.9));
  if (!jpeg) throw new Error('The receipt could not be drawn');
  saveFile(`oxxo-${code}.pdf`, putPictureInPdf(jpeg, picture, PAGE));
}

function drawReceipt(lines: readonly string[], code: string): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = PAGE.width * SCALE;
  canvas.height = PAGE.height * SCALE;
  const context = canvas.getContext('2d');
  if (!context) throw new Error('There is nothing to draw the receipt with');
  context.scale(SCALE, SCALE);
  context.fillStyle = 'white';
  context.fillRect(0, 0, PAGE.width, PAGE.height);
  context.fillStyle = 'black';
  context.font = `${FONT_SIZE}px ${getTextStyle({ textType: TextType.Body1 }).fontFamily}, sans-serif`;
  context.textAlign = 'center';
  context.direction = getLocale().direction;

  let top = MARGIN + LINE_HEIGHT;
  for (const row of lines.flatMap((line) => breakLine(context, line))) {
    context.fillText(row, PAGE.width / 2, top);
    top += LINE_HEIGHT;
  }
  const bars = encodeBars(code);
  if (bars) {
    const width = PAGE.width - 2 * MARGIN;
    context.save();
    context.translate(MARGIN, top);
    context.scale(width / bars.width, BARS_HEIGHT);
    context.fill(new Path2D(bars.path));
    context.restore();
    top += BARS_HEIGHT + LINE_HEIGHT;
  }
  context.direction = 'ltr';
  context.fillText(code, PAGE.width / 2, top);
  return canvas;
}

function breakLine(context: CanvasRenderingContext2D, line: string): string[] {
  const rows: string[] = [];
  let row = '';
  for (const word of line.split(' ')) {
    const longer = row ? `${row} ${word}` : word;
    if (row && context.measureText(longer).width > PAGE.width - 2 * MARGIN) {
      rows.push(row);
      row = word;
    } else row = longer;
  }
  return [...rows, row];
}
