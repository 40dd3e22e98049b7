/*
 * Keeps one text made from the files of the last good upload, and answers every method but POST
 * with it. It lives in memory only, so it is gone with the object.
 */
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { Reply } from '../reply';
import { orNotFound, Refusal } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { findHeader } from '../server/request';

/** Takes in the log files that testers send from their devices, and shows the latest to whoever asks. */
export class LogServer {
  private latest?: string;

  async answer(request: OperatorRequest): Promise<Reply> {
    if (request.method !== 'POST') {
      const headers = { 'Content-Type': 'text/plain; charset=utf-8', 'Cache-Control': 'no-store' };
      return { status: HttpStatus.Ok, headers, body: orNotFound(this.latest, 'log yet') };
    }
    const texts: string[] = [];
    for (const [name, file] of await readForm(request)) {
      // The form field must bear the file's own name. Only the start of the type is compared,
      // because a charset may follow it.
      if (typeof file === 'string' || file.name !== name || !file.type.startsWith('text/plain')) {
        throw new Refusal(HttpStatus.BadRequest, `${name}: expected a text file of that name`);
      }
      texts.push(`${name}\n${await file.text()}`);
    }
    if (texts.length === 0) throw new Refusal(HttpStatus.BadRequest, 'The form has no files');
    // Reached only when every file has passed, so a refused form leaves the earlier log in place.
    this.latest = texts.join('\n');
    return { status: HttpStatus.NoContent };
  }
}

async function readForm(request: OperatorRequest): Promise<FormData> {
  const headers = { 'Content-Type': findHeader(request, RequestHeadersKeys.ContentType) ?? '' };
  // A Response is built only for its form parser, which needs the content type to find the
  // boundary between parts.
  return new Response(request.body, { headers }).formData().catch(() => {
    throw new Refusal(HttpStatus.BadRequest, 'The body is not a form');
  });
}
