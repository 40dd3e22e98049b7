import { Log } from '../core/log';

export type Placeholders = Readonly<Record<string, string | number | undefined>>;

/** `{{name}}`. Other tools write a dash before the name or a format after it; neither changes anything here. */
const PLACEHOLDER = /\{\{-?\s*([^\s,{}]+)[^{}]*\}\}/g;

/** `$t(key)`, or `$t(key, {"name": value})` with further values. A bracket between quotes doesn't end it. */
const REFERENCE = /\$t\(([^,()]+)(?:,((?:"[^"]*"|[^()"])*))?\)/;

const REFERENCE_OR_PLACEHOLDER = new RegExp(`${REFERENCE.source}|${PLACEHOLDER.source}`, 'g');

/** In one pass, so that a title with braces or "$t(" in it is shown as it is. A placeholder without a value stays. */
export function fillText(text: string, values: Placeholders, refer: (key: string, values: Placeholders) => string) {
  const fill = (part: string) =>
    part.replace(PLACEHOLDER, (placeholder, name: string) => String(values[name] ?? placeholder));

  return text.replace(REFERENCE_OR_PLACEHOLDER, (match, key?: string, passed = '') =>
    key ? refer(fill(key).trim(), { ...values, ...readValues(fill(passed).trim()) }) : fill(match),
  );
}

/** Anything but a record, as in `$t(key, {{name}})`, adds nothing: a reference gets the caller's values anyway. */
function readValues(passed: string): Placeholders | undefined {
  if (!passed.startsWith('{') || passed.startsWith('{{')) return;
  try {
    return JSON.parse(passed.includes('"') ? passed : passed.replace(/'/g, '"'));
  } catch (error) {
    Log.warn('i18n', 'The values of a reference are no JSON', passed, error);
  }
}
