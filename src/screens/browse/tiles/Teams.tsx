import type { LiveSportEvent } from '../../../model/media/guards';
import type { TeamObject } from '../../../model/media/metadata';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { FadingPicture } from './FadingPicture';
import { getTeamLogoUrl } from './pictures';
import './teams.css';

const teamsTheme = new LaterStylesUpdater(({ sportEventTile: { background, teamName } }) => ({
  background,
  color: teamName,
}));

/** Who plays, over the picture of a live match. The home team comes first. */
export function Teams({ event: { event } }: { readonly event: LiveSportEvent }) {
  const { teams } = event.metadata;
  const inOrder = [...teams.filter(({ isHome }) => isHome), ...teams.filter(({ isHome }) => !isHome)];
  return (
    <div className="tile-teams" style={useStyles(teamsTheme)}>
      {inOrder.map((team) => (
        <Team key={team.name} {...team} />
      ))}
    </div>
  );
}

function Team({ name, logo }: TeamObject) {
  return (
    <div className="tile-team">
      <FadingPicture url={logo ? getTeamLogoUrl(logo) : ''} className="tile-team-logo" />
      <div className="tile-team-name" dir="auto">
        {name}
      </div>
    </div>
  );
}
