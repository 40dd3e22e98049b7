/*
 * Holds both sides of the syntax check. Errors of the parser itself and those thrown for single
 * tokens are both a `SyntaxError`, so one expectation covers them.
 */
import { expect, it } from 'vitest';
import { checkOldEngineSyntax } from './oldEngineSyntax';

it.each(['a?.b', 'a ?? b', 'a ||= b', 'class A { b = 1 }', 'export * as a from "a"', 'await a', '/a/d', '1_000'])(
  'refuses %s',
  (code) => {
    expect(() => checkOldEngineSyntax(code)).toThrow(SyntaxError);
  },
);

it('accepts what that engine reads, and what only looks new', () => {
  const code = 'import(import.meta.url); try {} catch {} a = b ? .5 : "?. ??"; async function* c() { return {...1n} }';

  expect(() => checkOldEngineSyntax(code)).not.toThrow();
});
