import { createHmac, timingSafeEqual } from 'node:crypto';
import type { Reply } from '../reply';
import { framePicture } from './framing';
import type { Operations } from './operations';
import { NO_OPERATIONS, parseOperations } from './operations';
import { findPictureSubject, ORIGINAL_SIZES, PICTURES_PATH } from './pictureSource';
import type { Studio } from './Studio';
import { sharedStudio } from './Studio';

/** Clients ask for 3840 pixels of width at most, which makes a poster 5760 high. */
const LONGEST_SIDE = 5760;

/** The operator's image service. It stores nothing: each picture is drawn from its address, at the size asked for. */
export class PictureService {
  private readonly studio: Studio;
  private readonly securityKey: string;

  constructor({ securityKey, studio = sharedStudio }: { securityKey: string; studio?: Studio }) {
    this.securityKey = securityKey;
    this.studio = studio;
  }

  /** Takes what follows "/dynamic-image-service/", undecoded: "<signature>/<operations>/<source without scheme>". */
  async answerResized(path: string): Promise<Reply> {
    const [, signature, signedPath] = /^([^/]+)\/(.+)$/.exec(path) ?? [];
    if (!signature || !signedPath) return refusal(400, 'Unreadable address');
    if (!this.isSigned(signedPath, signature)) return refusal(403, 'Wrong signature');

    const request = parseOperations(signedPath);
    const sourcePath = request?.source.replace(/^[^/]+/, '');
    if (!request || !sourcePath?.startsWith(PICTURES_PATH)) return refusal(400, 'Unreadable address');
    return this.answer(sourcePath.slice(PICTURES_PATH.length), request.operations);
  }

  /** Takes what follows "/pictures/". */
  answerOriginal(path: string): Promise<Reply> {
    return this.answer(path, NO_OPERATIONS);
  }

  /** The same at another size, for those who ask for nothing else. */
  answerScaled(path: string, width: number): Promise<Reply> {
    return this.answer(path, { ...NO_OPERATIONS, width });
  }

  private isSigned(path: string, signature: string): boolean {
    const expected = Buffer.from(signatureOf(path, this.securityKey));
    const given = Buffer.from(signature);
    return given.length === expected.length && timingSafeEqual(given, expected);
  }

  private async answer(subjectPath: string, operations: Operations): Promise<Reply> {
    const subject = findPictureSubject(subjectPath);
    if (!subject) return refusal(400, 'Unreadable address');
    if (subject.kind === 'missing') return refusal(404, 'No such picture');

    const framing = framePicture(ORIGINAL_SIZES[subject.kind], operations);
    const sides = [operations.width, operations.height, framing.frame.width, framing.frame.height];
    if (Math.max(...sides) > LONGEST_SIDE) return refusal(400, `No side may be longer than ${LONGEST_SIDE} pixels`);

    const format = operations.format ?? (subject.kind === 'logo' ? 'png' : 'jpeg');
    return {
      status: 200,
      headers: { 'content-type': `image/${format}`, 'cache-control': 'public, max-age=31536000, immutable' },
      body: await this.studio.obtain({ ...framing, subject, format, grayscale: operations.grayscale }),
    };
  }
}

function signatureOf(path: string, securityKey: string): string {
  if (securityKey === '') return 'unsafe';
  // Not "base64url", which would drop the padding.
  return createHmac('sha1', securityKey).update(path).digest('base64').replaceAll('+', '-').replaceAll('/', '_');
}

function refusal(status: number, reason: string): Reply {
  return { status, headers: { 'content-type': 'text/plain; charset=utf-8' }, body: reason };
}
