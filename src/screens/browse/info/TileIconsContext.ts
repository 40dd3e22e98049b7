import { createContext } from 'react';
import type { IconType } from '../../../ui/kit/icon/IconType';

/** Which icons the tiles below may show, where one would say of each what the whole list says. */
export const TileIconsContext = createContext<readonly IconType[] | undefined>(undefined);
