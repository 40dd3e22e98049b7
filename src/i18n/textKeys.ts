import type { texts } from './resources/en';
import type { texts as firstTexts } from './resources/en/first';
import type { sameTexts } from './resources/sameTexts';

type English = typeof texts;

type Paths<Family> = {
  [Name in keyof Family & string]: Family[Name] extends string ? Name : `${Name}.${Paths<Family[Name]>}`;
}[keyof Family & string];

type WithoutPluralSuffix<Key> = Key extends `${infer Stem}_${'one' | 'other'}` ? Stem : Key;

/** A plural text is asked for without its suffix, with a `count`. */
export type TextKey = WithoutPluralSuffix<Paths<English> | Paths<typeof sameTexts>>;

/** The plural forms that English doesn't have. */
type FurtherPlurals<Family> = {
  readonly [Name in keyof Family as Name extends `${infer Stem}_other` ? `${Stem}_${'two' | 'few' | 'many'}` : never]?:
    | string
    | undefined;
};

/** A family of English in another language. */
export type Translated<Family> = {
  readonly [Name in keyof Family]: Family[Name] extends string ? string : Translated<Family[Name]>;
} & FurtherPlurals<Family>;

type PartlyTranslated<Family> = {
  readonly [Name in keyof Family]?: Family[Name] extends string ? string : PartlyTranslated<Family[Name]>;
} & FurtherPlurals<Family>;

/** Every key of English; a plural text may add its language's further forms. */
export type Translation = Translated<English>;

/** Of a language that may lack the newest ones. */
export type SomeTexts = PartlyTranslated<English>;

/** What a start loads of it. */
export type FirstTexts = Translated<typeof firstTexts>;
