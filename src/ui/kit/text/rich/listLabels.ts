const INDENT_CLASS = 'ql-indent-';

/** The editor stops at 8. A label has a part for each level, so a huge one would freeze the screen. */
const MAX_LEVEL = 16;

function getLevel(classes: readonly string[]): number {
  const indent = classes.find((name) => name.startsWith(INDENT_CLASS))?.slice(INDENT_CLASS.length) ?? '';
  return Math.min(MAX_LEVEL, Math.max(0, Number.parseInt(indent, 10) || 0));
}

/** Numbers one list. The editor doesn't nest lists, but gives each item a class with its level. */
export function createListLabeller(): (itemClasses: readonly string[]) => string {
  const counters: number[] = [];
  return (itemClasses) => {
    const level = getLevel(itemClasses);
    counters[level] = (counters[level] ?? 0) + 1;
    counters.length = level + 1;
    return `${counters.join('.')}.`;
  };
}
