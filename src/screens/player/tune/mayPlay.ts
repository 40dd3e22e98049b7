import { platformServices } from '../../../platform/platformServices';

/** Whether somebody may be watching or listening. */
export function mayPlay(): boolean {
  const { lifecycle } = platformServices;
  return lifecycle.playsInBackground || lifecycle.getState() === 'active';
}
