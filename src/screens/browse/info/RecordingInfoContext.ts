import { createContext } from 'react';
import type { RecordingInfoSection } from './laterMediaInfo';

/** In which list of recordings the tiles below stand. Outside of any, they tell what holds everywhere. */
export const RecordingInfoContext = createContext<RecordingInfoSection | undefined>(undefined);
