import type { Configuration } from '../Configuration';

/** The types of the values that most keys have. For the code a number is a number: its name here tells the unit. */
interface PlainTypes {
  flag: boolean;
  text: string;
  /** Four digits, or none. Operators' forms may store 0123 as the number 123. */
  pin: string;
  texts: readonly string[];
  numbers: readonly number[];
  count: number;
  percent: number;
  milliseconds: number;
  seconds: number;
  minutes: number;
  hours: number;
  days: number;
  /** In layout units, or by the name of a usual one. */
  space: number | string;
}

type PlainSetting = {
  [Type in keyof PlainTypes]: readonly [path: `${string}.${string}`, type: Type, value: PlainTypes[Type]];
}[keyof PlainTypes];

/**
 * One key of the operators' files: its path, its type, and the value that holds until an operator says something else.
 * The path is "Section.Key", or "Section.Key.Member" where the key holds a record.
 */
export type Setting =
  | PlainSetting
  | readonly [path: `${string}.${string}`, type: 'records', value: readonly object[], example: object]
  /** With examples of the members that the value lacks or leaves empty. The example "*" stands for any member. */
  | readonly [path: `${string}.${string}`, type: 'record', value: object | undefined, examples?: object]
  /** All keys of a section together, for readers that know the operators' names. Its path is the section's name. */
  | readonly [path: string, type: 'section', value: object, examples?: object];

/**
 * The settings of one subject, by the names under which `mw.configuration` has them. They are plain data because
 * a start evaluates all of them: a call for each would cost a television some milliseconds.
 *
 * What is derived, or known by the device, has a function instead. It must not take its parameter apart: the compiler
 * would need the type of all tables for the type of this one. A setting that only such a function should read stands
 * above it.
 */
export type SettingTable = Readonly<Record<string, Setting | ((settings: Configuration) => unknown)>>;

/** An operator replaces a record whole, and may leave members out. */
type Given<Value> = Value extends string
  ? string
  : Value extends number
    ? number
    : Value extends boolean
      ? boolean
      : Value extends readonly (infer Item)[]
        ? readonly Given<Item>[]
        : Value extends { readonly '*': infer Member }
          ? { readonly [Key in string]?: Given<Member> }
          : { readonly [Key in keyof Value]?: Given<Value[Key]> };

type Shown<Value, Examples> = Examples extends object ? Omit<Value, keyof Examples> & Examples : Value;

/** What a setting answers. */
export type ValueOf<Line> = Line extends readonly [string, infer Type extends keyof PlainTypes, unknown]
  ? PlainTypes[Type]
  : Line extends readonly [string, 'records', unknown, infer Item]
    ? readonly Given<Item>[]
    : Line extends readonly [string, 'record', infer Value, (infer Examples)?]
      ? Given<Shown<Value, Examples>> | Extract<Value, undefined>
      : Line extends readonly [string, 'section', infer Value, (infer Examples)?]
        ? { readonly [Key in Exclude<keyof Value, keyof Examples>]: Given<Value[Key]> } & Given<Examples>
        : never;
