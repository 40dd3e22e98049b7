import { parse, tokTypes } from 'acorn';

/**
 * Throws on the first thing in `code` that Chromium 68 can't read. That engine knows all of ES2019 and, of ES2020,
 * `import()`, `import.meta` and big integers; the rest of ES2020 is picked out of the tokens.
 */
export function checkOldEngineSyntax(code: string): void {
  let previous = '';
  let beforePrevious = '';
  parse(code, {
    ecmaVersion: 2020,
    sourceType: 'module',
    onToken({ type, start, end }) {
      const text = code.slice(start, end);
      const isNamespaceExport = beforePrevious === 'export' && previous === '*' && text === 'as';
      if (type === tokTypes.questionDot || type === tokTypes.coalesce || isNamespaceExport) {
        throw new SyntaxError(`Too new: ${code.slice(Math.max(0, start - 40), end + 40)}`);
      }
      beforePrevious = previous;
      previous = text;
    },
  });
}
