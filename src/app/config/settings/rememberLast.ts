/**
 * For a value that is built from a part of the tree. Parts are replaced and never changed, so the value is built once
 * for each, and a hook that compares by identity renders no more often than the settings change.
 */
export function rememberLast<Source, Value>(derive: (source: Source) => Value): (source: Source) => Value {
  let last: { readonly source: Source; readonly value: Value } | undefined;
  return (source) => {
    if (!last || last.source !== source) last = { source, value: derive(source) };
    return last.value;
  };
}
