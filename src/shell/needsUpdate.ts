import { mw } from '../core/mw';
import { appVersion } from '../platform/environment';

/** Builds that were not made from a release have these, and no operator's minimum is meant for them. */
const UNRELEASED_VERSIONS = ['0.0.0', '0.0.1'];

/** Versions are numbers between dots and dashes. A piece that is no number decides nothing. */
export function needsUpdate(currentVersion: string, minimumVersion: string): boolean {
  const current = toNumbers(currentVersion);
  const minimum = toNumbers(minimumVersion);
  for (let index = 0; index < Math.max(current.length, minimum.length); index++) {
    const lead = (current[index] ?? 0) - (minimum[index] ?? 0);
    if (lead) return lead < 0;
  }
  return false;
}

export function isUpdateNeeded(): boolean {
  const { minSupportedVersion } = mw.configuration;
  if (!minSupportedVersion || UNRELEASED_VERSIONS.includes(appVersion)) return false;
  return needsUpdate(appVersion, minSupportedVersion);
}

function toNumbers(version: string): number[] {
  return version.split(/[.-]/).map(Number);
}
