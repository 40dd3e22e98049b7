/*
 * Renders one picture order to encoded bytes, synchronously. The subject is drawn in its original
 * coordinates, scaled into a rectangle in the middle of the frame; where that leaves the frame
 * partly empty, a blurred copy goes underneath first. Colour is removed last, from the finished
 * canvas, so the blurred part loses it too.
 */
import type { Canvas, SKRSContext2D } from '@napi-rs/canvas';
import { createCanvas } from '@napi-rs/canvas';
import { drawSubject } from './drawSubject';
import type { PictureFormat, PictureOrder } from './pictureOrder';
import type { PictureSubject, Size } from './pictureSource';
import { ORIGINAL_SIZES } from './pictureSource';

const ENCODERS: Record<PictureFormat, (canvas: Canvas) => Buffer> = {
  jpeg: (canvas) => canvas.encodeSync('jpeg', 90),
  png: (canvas) => canvas.encodeSync('png'),
  webp: (canvas) => canvas.encodeSync('webp', 90),
  avif: (canvas) => canvas.encodeSync('avif', { quality: 75, speed: 10, threads: 1 }),
};

export function renderPicture({ subject, frame, picture, grayscale, format }: PictureOrder): Uint8Array {
  const canvas = createCanvas(frame.width, frame.height);
  const context = canvas.getContext('2d');
  if (picture.width < frame.width || picture.height < frame.height) fillWithBlurredCopy(context, subject, frame);
  drawCentred(context, subject, frame, picture);
  return ENCODERS[format](grayscale ? withoutColour(canvas) : canvas);
}

function drawCentred(context: SKRSContext2D, subject: PictureSubject, frame: Size, picture: Size): void {
  const original = ORIGINAL_SIZES[subject.kind];
  context.save();
  // The offset is negative for a crop: a 711 by 400 picture in a 400 by 400 frame starts at x -155
  // and loses both sides.
  context.translate(Math.round((frame.width - picture.width) / 2), Math.round((frame.height - picture.height) / 2));
  // Without the clip, whatever a painter draws past the picture's bounds would cover the blurred
  // copy around it.
  context.beginPath();
  context.rect(0, 0, picture.width, picture.height);
  context.clip();
  context.scale(picture.width / original.width, picture.height / original.height);
  drawSubject(context, subject);
  context.restore();
}

function fillWithBlurredCopy(context: SKRSContext2D, subject: PictureSubject, frame: Size): void {
  const small = { width: 64, height: 64 };
  const copy = createCanvas(small.width, small.height);
  drawCentred(copy.getContext('2d'), subject, small, small);
  // Drawn beyond the frame, because a blur fades out towards its edges.
  const radius = Math.max(frame.width, frame.height) / 30;
  // A 1920 by 1080 frame gets a radius of 64 and a margin of 192, so the copy is drawn 2304 by
  // 1464.
  const margin = 3 * radius;
  context.filter = `blur(${radius}px)`;
  context.drawImage(copy, -margin, -margin, frame.width + 2 * margin, frame.height + 2 * margin);
  // Left on, the filter would also blur the sharp picture drawn next.
  context.filter = 'none';
}

function withoutColour(canvas: Canvas): Canvas {
  const gray = createCanvas(canvas.width, canvas.height);
  const context = gray.getContext('2d');
  // A filter affects only what is drawn while it is set, hence the second canvas.
  context.filter = 'grayscale(1)';
  context.drawImage(canvas, 0, 0);
  return gray;
}
