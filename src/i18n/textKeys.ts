import type { texts } from './resources/en';
import type { texts as firstTexts } from './resources/en/first';

type English = typeof texts;

type Paths<Family> = {
  [Name in keyof Family & string]: Family[Name] extends string ? Name : `${Name}.${Paths<Family[Name]>}`;
}[keyof Family & string];

type WithoutPluralSuffix<Key> = Key extends `${infer Stem}_${'one' | 'other'}` ? Stem : Key;

/** A plural text is asked for without its suffix, with a `count`. */
export type TextKey = WithoutPluralSuffix<Paths<English>>;

/** A family of English in another language. */
export type Translated<Family> = {
  readonly [Name in keyof Family]: Family[Name] extends string ? string : Translated<Family[Name]>;
} & {
  readonly [Name in keyof Family as Name extends `${infer Stem}_other` ? `${Stem}_two` : never]?: string;
};

/** Every key of English; a plural text may add a form for two. */
export type Translation = Translated<English>;

/** What a start loads of it. */
export type FirstTexts = Translated<typeof firstTexts>;
