/*
 * Reads the teams of a game and gives each its logo from the asset's pictures.
 */
import type { Fields } from '../../../core/lenient';
import { textOf } from '../../../core/lenient';
import { isRecord } from '../../../core/wire';
import { TeamObject } from '../../../model/media/metadata';
import { NONE } from '../../../model/media/none';
import type { Picture } from '../../../model/pictures/Picture';
import { findTeamLogo, picturesFromJson } from './PictureMapper';

function teamFromJson(json: unknown, logo?: Picture): TeamObject | undefined {
  // A bare name doesn't tell who plays at home, so isHome is false.
  if (typeof json === 'string') return new TeamObject({ name: json, isHome: false, logo });
  return isRecord(json) ? new TeamObject({ name: textOf(json.name), isHome: json.isHome === true, logo }) : undefined;
}

/** The logos are among the asset's pictures, numbered by the teams that can be read. */
export function teamsFromJson(asset: Fields): readonly TeamObject[] {
  if (!Array.isArray(asset.teams)) return NONE;
  const pictures = picturesFromJson(asset);
  const teams: TeamObject[] = [];
  for (const entry of asset.teams) {
    // The length is the position of the next team, so an unreadable entry uses up no logo: in
    // [null, 'Reds'] the Reds get 'team-0-logo'.
    const team = teamFromJson(entry, findTeamLogo(pictures, teams.length));
    if (team) teams.push(team);
  }
  return teams;
}
