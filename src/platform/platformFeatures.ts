/*
 * Looks up the features configured for a build platform. One without an entry or without features
 * gets a shared empty record, so callers can read a feature without checking first.
 */
import type { PlatformFeatures } from './appConfig';
import { appConfig } from './appConfig';
import type { BuildPlatform } from './buildPlatform';
import { platform } from './flags';

const NO_FEATURES: PlatformFeatures = {};

export function getPlatformFeatures(buildPlatform: BuildPlatform = platform): PlatformFeatures {
  return appConfig.platforms[buildPlatform]?.features ?? NO_FEATURES;
}
