import type { Declarations } from './declarations';
import { declarationsOf } from './declarations';
import type { Style, StyleProp } from './style';

/** Those that last. Their elements get a class; any other style is written on the element itself. */
const lastingStyles = new WeakSet<Style>();

export function keepStyle(style: Style): void {
  lastingStyles.add(style);
}

let sheet: CSSStyleSheet | null | undefined;
let classCount = 0;

/** At the end of all, unless it is told its place. */
export function addRule(rule: string, index?: number): void {
  sheet ??= document.head.appendChild(document.createElement('style')).sheet;
  sheet?.insertRule(rule, index ?? sheet.cssRules.length);
}

export function blockText(declarations: Declarations): string {
  const lines = Object.entries(declarations).map(
    ([name, value]) => `${name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)}:${value}`,
  );
  return `{${lines.join(';')}}`;
}

function addClass(declarations: Declarations): string {
  const className = `s${++classCount}`;
  const passesPointer = declarations.pointerEvents === 'box-none';
  addRule(`.${className}${blockText({ ...declarations, ...(passesPointer && { pointerEvents: 'none' }) })}`);
  // First of all rules, so that a child's own class wins.
  if (passesPointer) addRule(`.${className}>*{pointer-events:auto}`, 0);
  // All that a television's engine knows.
  if (declarations.scrollbarWidth === 'none') addRule(`.${className}::-webkit-scrollbar{display:none}`);
  return className;
}

/** What lasting styles come to when they are applied one after the other: one class for each combination in use. */
class Combination {
  private readonly extensions = new WeakMap<Style, Combination>();
  private className?: string;

  constructor(
    private readonly baseClass: string,
    private readonly isRtl: boolean,
    private readonly declarations?: Declarations,
  ) {}

  with(style: Style): Combination | undefined {
    let extension = this.extensions.get(style);
    if (!extension && lastingStyles.has(style)) {
      const declarations = { ...this.declarations, ...declarationsOf(style, this.isRtl) };
      extension = new Combination(this.baseClass, this.isRtl, declarations);
      this.extensions.set(style, extension);
    }
    return extension;
  }

  getClassName(): string {
    this.className ??= this.declarations ? `${this.baseClass} ${addClass(this.declarations)}` : this.baseClass;
    return this.className;
  }
}

export interface ResolvedStyle {
  readonly className: string;
  readonly style?: Declarations;
}

export type StyleResolver = (style: StyleProp, isRtl: boolean) => ResolvedStyle;

/** For one kind of element, whose own look is below all that its owners say. */
export function createStyleResolver(base: Style): StyleResolver {
  const baseClass = addClass(declarationsOf(base, false));
  const bare = { ltr: new Combination(baseClass, false), rtl: new Combination(baseClass, true) };

  return (style, isRtl) => {
    let combination = isRtl ? bare.rtl : bare.ltr;
    let own: Declarations | undefined;
    const apply = (part: StyleProp) => {
      if (!part) return;
      if (isList(part)) {
        part.forEach(apply);
        return;
      }
      const next = combination.with(part);
      if (!next) own = { ...own, ...declarationsOf(part, isRtl) };
      // What stands on the element would win over its class.
      else if (own) for (const name in declarationsOf(part, isRtl)) delete own[name];
      combination = next ?? combination;
    };
    apply(style);
    return { className: combination.getClassName(), style: own };
  };
}

function isList(part: Style | readonly StyleProp[]): part is readonly StyleProp[] {
  return Array.isArray(part);
}
