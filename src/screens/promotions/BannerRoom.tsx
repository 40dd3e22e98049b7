import { isBigScreen } from '../../platform/flags';
import './bannerRoom.css';

/** Shows where a late banner is going to be. It goes as soon as that stands beside it. */
export function BannerRoom() {
  return (
    <div className={`banner-room ${isBigScreen ? '' : 'banner-room-touch'}`} aria-hidden="true">
      <div />
      <div />
      <div />
    </div>
  );
}
