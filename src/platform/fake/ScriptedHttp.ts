import type { HttpClient, HttpRequest, HttpResponse } from '../http';

export interface SentRequest extends HttpRequest {
  readonly url: string;
  /** A form is shown as "name=value&…". */
  readonly body?: string;
}

/** An `Error` is a transfer that fails. A function may also wait, throw, or answer each request differently. */
export type ScriptedAnswer = HttpResponse | Error | ((request: SentRequest) => HttpResponse | Promise<HttpResponse>);

export function textResponse(body: string, status = 200, contentType = 'text/plain'): HttpResponse {
  return {
    status,
    statusText: '',
    ok: status >= 200 && status < 300,
    headers: new Headers({ 'Content-Type': contentType }),
    text: async () => body,
  };
}

export function jsonResponse(json: unknown, status = 200): HttpResponse {
  return textResponse(JSON.stringify(json), status, 'application/json');
}

function toQuery(form: FormData): string {
  const query = new URLSearchParams();
  form.forEach((value, name) => {
    query.append(name, String(value));
  });
  return String(query);
}

/** Answers 404 to whatever has no script. */
export class ScriptedHttp implements HttpClient {
  readonly requests: SentRequest[] = [];
  private readonly scripts: { readonly urlPart: string; readonly answers: ScriptedAnswer[] }[] = [];

  /** The answers are given in turn and the last one stays. A later script for the same address wins. */
  on(urlPart: string, ...answers: [ScriptedAnswer, ...ScriptedAnswer[]]): this {
    this.scripts.unshift({ urlPart, answers });
    return this;
  }

  requestsTo(urlPart: string): SentRequest[] {
    return this.requests.filter(({ url }) => url.includes(urlPart));
  }

  async fetch(url: string, request: HttpRequest): Promise<HttpResponse> {
    const { body } = request;
    const isText = body === undefined || typeof body === 'string';
    const sent = { ...request, url, body: isText ? body : toQuery(body) };
    this.requests.push(sent);
    const answers = this.scripts.find(({ urlPart }) => url.includes(urlPart))?.answers ?? [];
    const answer = (answers.length > 1 ? answers.shift() : answers[0]) ?? textResponse('', 404);
    if (answer instanceof Error) throw answer;
    return typeof answer === 'function' ? answer(sent) : answer;
  }
}
