import type { AnswerSubject } from '../lastAnswers';

/** Reached at `<base address>/<api>/<tenant>/<path>`. A segment of the path that starts with ":" is a parameter. */
export interface Endpoint<Path extends string = string> {
  readonly method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  /** The name of the service. */
  readonly api: string;
  readonly path: Path;
  /** What its answer tells about, where the next start begins with that (`lastAnswers`). */
  readonly keptAs?: AnswerSubject;
}

/** The names of the parameters of a path. */
export type PathParameter<Path extends string> = Path extends `${string}:${infer Rest}`
  ? Rest extends `${infer Name}/${infer Tail}`
    ? Name | PathParameter<Tail>
    : Rest
  : never;

export function endpoint<Path extends string>(method: Endpoint['method'], api: string, path: Path): Endpoint<Path> {
  return { method, api, path };
}

/** What the home screen can't be shown without. Whatever goes stale by the clock is better waited for. */
export function kept<Path extends string>(keptAs: AnswerSubject, api: string, path: Path): Endpoint<Path> {
  return { method: 'GET', api, path, keptAs };
}
