/*
 * Builds the table that says, for each genre, which scenes suit it and which palettes each may be
 * painted in. Palette families are first joined into named moods, then a helper pairs a mood with
 * a run of scenes, and the table spreads those runs into one flat list per genre. Nothing is
 * painted here: scenes are stored as functions, to be called with a stage later. The Record type
 * makes the compiler reject a genre that has no list.
 */
import type { Genre } from '../../genre';
import type { Palette } from '../art/palettes';
import { DAYLIGHT, DUSK, NIGHT, NOIR, POP } from '../art/palettes';
import type { Scene } from '../art/stage';
import { alley, bridge, doorway, pursuit, rendezvous, skyline, vertigo, vigil } from './cities';
import { balloons, deepWoods, forest, hilltop } from './countryside';
import { caravan, highway, savanna } from './drylands';
import { coffee, market, noodles, pizza, tart } from './food';
import { castle, dragon, pagoda, pyramids, temple } from './legends';
import { aurora, lake, summit, viaduct } from './mountains';
import { concert, piano, record, soundWaves } from './music';
import { fairground, friends, kite, laughter, mosaic } from './playful';
import { beach, lighthouse, sailing, tallShip, whale } from './seascapes';
import { launch, portal, ringedPlanet, visitors } from './space';
import { basketball, cycling, stadium, tennis, track } from './sports';
import { globe, markets, transmitter } from './studio';

/**
 * The palettes are alternatives: a stage carries one at a time, so whoever calls the scene chooses
 * from the list first.
 */
interface Motif {
  readonly scene: Scene;
  readonly palettes: readonly Palette[];
}

/**
 * The joined lists overlap: a palette added to DUSK reaches SUNNY, EVENING and TENSE as well,
 * while POP is used only by itself.
 */
const OUTDOORS = [...DUSK, ...DAYLIGHT, ...NIGHT];
const SUNNY = [...DUSK, ...DAYLIGHT];
const EVENING = [...DUSK, ...NIGHT];
const DARK = [...NIGHT, ...NOIR];
const TENSE = [...DUSK, ...NOIR];

/**
 * Keeps the order and any repeats of its arguments. Naming friends twice under animation gives two
 * equal entries, so an even draw would land on it twice as often as on mosaic. Motifs from one
 * call share the same palettes array.
 */
function lit(palettes: readonly Palette[], ...scenes: Scene[]): Motif[] {
  return scenes.map((scene) => ({ scene, palettes }));
}

/** What a genre may show, and in which light. */
export const REPERTOIRE: Readonly<Record<Genre, readonly Motif[]>> = {
  action: [...lit(TENSE, highway, pursuit, vigil, viaduct, summit, tallShip, bridge), ...lit(DARK, launch)],
  animation: [
    ...lit(POP, friends, friends, mosaic),
    ...lit(OUTDOORS, balloons, whale, dragon, castle),
    ...lit(NIGHT, launch),
  ],
  comedy: [...lit(POP, laughter, mosaic, friends, coffee), ...lit(SUNNY, fairground, beach, highway, kite)],
  crime: [...lit(DARK, alley, vigil, doorway, skyline, pursuit, bridge), ...lit(NOIR, highway)],
  documentary: [
    ...lit(OUTDOORS, summit, whale, skyline),
    ...lit(DUSK, savanna, pyramids, caravan),
    ...lit(NIGHT, ringedPlanet, globe, aurora),
  ],
  drama: [
    ...lit(OUTDOORS, lighthouse, hilltop, lake, viaduct, bridge, sailing, deepWoods),
    ...lit(EVENING, doorway, skyline),
  ],
  family: [
    ...lit(OUTDOORS, kite, balloons, fairground, forest, lake, whale),
    ...lit(POP, friends),
    ...lit(NIGHT, aurora),
  ],
  fantasy: [...lit(EVENING, castle, dragon, deepWoods, forest, pagoda, tallShip), ...lit(NIGHT, portal)],
  food: lit(POP, pizza, noodles, tart, coffee, market),
  history: [...lit(TENSE, temple, castle, tallShip, pagoda, viaduct), ...lit(DUSK, pyramids, caravan)],
  music: [...lit(NIGHT, concert, concert, soundWaves, piano), ...lit(POP, record)],
  nature: [...lit(OUTDOORS, summit, lake, forest, savanna, whale), ...lit(NIGHT, aurora)],
  news: [...lit(NIGHT, globe, globe, markets), ...lit(OUTDOORS, transmitter, skyline)],
  romance: lit(EVENING, hilltop, beach, rendezvous, sailing, fairground, balloons, bridge),
  scienceFiction: lit(DARK, ringedPlanet, launch, portal, visitors),
  sport: [...lit(NIGHT, stadium, stadium, track, basketball, tennis), ...lit(SUNNY, cycling)],
  thriller: lit(DARK, vertigo, doorway, deepWoods, alley, lighthouse, highway, pursuit),
  travel: [...lit(SUNNY, balloons, beach, sailing, viaduct, pagoda, temple, lake, lighthouse), ...lit(DUSK, caravan)],
};
