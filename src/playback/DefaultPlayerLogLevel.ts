import { environment } from '../platform/environment';
import { KnownVarsValues } from '../platform/KnownVarsValues';
import { PlayerLogLevel } from './playerEvents';

const levelOfBuild = environment.get(KnownVarsValues.PlayerLogLevel);

export const DefaultPlayerLogLevel =
  Object.values(PlayerLogLevel).find((level) => level === levelOfBuild) ?? PlayerLogLevel.Warn;
