/*
 * Turns phrases such as "{surname} Cup" into texts in each language, with the random that the
 * caller hands over. Writer fills the slots, while the functions after it join texts and make up
 * names.
 */
import type { Text } from '../language';
import { inEachLanguage } from '../language';
import type { Random } from '../random';
import { ADJECTIVES } from './words/fiction';
import { MEN, PLACES, SURNAMES, WOMEN } from './words/names';

/** Fills the slots of phrases. It keeps its people and its place, so that a title and its synopsis agree. */
export class Writer {
  private readonly slots: Readonly<Record<string, Text | undefined>>;

  constructor(
    private readonly random: Random,
    subjects?: readonly Text[],
  ) {
    // Drawn once, in this order, whether a phrase uses them or not, so each new Writer moves the
    // shared random on.
    this.slots = {
      she: random.pick(WOMEN),
      he: random.pick(MEN),
      surname: random.pick(SURNAMES),
      place: random.pick(PLACES),
      adjective: random.pick(ADJECTIVES),
      subject: subjects && random.pick(subjects),
    };
  }

  writeOneOf(phrases: readonly Text[]): Text {
    const phrase = this.random.pick(phrases);
    // The phrase is picked before the languages are gone through, so that they say the same. A
    // slot of an unknown name stays as it is written.
    return inEachLanguage((language) =>
      phrase[language].replace(/\{(\w+)\}/g, (slot, name: string) => this.slots[name]?.[language] ?? slot),
    );
  }
}

export function joinTexts(parts: readonly Text[], separator = ' '): Text {
  return inEachLanguage((language) => parts.map((part) => part[language]).join(separator));
}

export function inventPeople(random: Random, count: number): Text[] {
  return Array.from({ length: count }, () =>
    joinTexts([random.pick(random.chance(0.5) ? WOMEN : MEN), random.pick(SURNAMES)]),
  );
}
