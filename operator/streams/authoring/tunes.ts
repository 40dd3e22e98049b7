import type { LanguageCode } from '../tracks';
import { LOOP_S, SOUND } from '../tracks';

interface Tune {
  /** MIDI note numbers, spread evenly over a loop. */
  readonly notes: readonly number[];
  /** The strength of each harmonic. */
  readonly harmonics: readonly number[];
  readonly attackS: number;
  readonly decayS: number;
}

/** High bells and slow, low strings: nobody needs a musical ear to hear that the language has changed. */
const TUNES: Record<LanguageCode, Tune> = {
  en: {
    notes: [72, 76, 79, 76, 69, 72, 76, 72, 65, 69, 72, 77, 67, 71, 74, 79],
    harmonics: [1, 0.15, 0.04],
    attackS: 0.02,
    decayS: 0.7,
  },
  he: { notes: [50, 57, 53, 57, 46, 53, 48, 55], harmonics: [1, 0.6, 0.3, 0.12], attackS: 0.5, decayS: 1.3 },
};

const VOLUME = 0.12;

/** One loop of one channel. The last notes ring on into its start. */
export function renderTune(language: LanguageCode): Float32Array {
  const { notes, harmonics, attackS, decayS } = TUNES[language];
  const samples = new Float32Array(LOOP_S * SOUND.sampleRate);
  for (const [index, note] of notes.entries()) {
    const start = Math.round((index * samples.length) / notes.length);
    const radiansPerS = 2 * Math.PI * 440 * 2 ** ((note - 69) / 12);
    for (let age = 0; age < samples.length; age++) {
      const ageS = age / SOUND.sampleRate;
      const level = VOLUME * (1 - Math.exp(-ageS / attackS)) * Math.exp(-ageS / decayS);
      const wave = harmonics.reduce((sum, part, order) => sum + part * Math.sin((order + 1) * radiansPerS * ageS), 0);
      const position = (start + age) % samples.length;
      samples[position] = (samples[position] ?? 0) + level * wave;
    }
  }
  return samples;
}
