import { createContext, useContext } from 'react';

export interface FocusSwitchInterface {
  on(): void;
  off(): void;
}

export const FocusSwitchContext = createContext<FocusSwitchInterface>({ on() {}, off() {} });

/** To be carried along, with `FocusParentContext`, by whoever draws a part of the tree in another place. */
export const focusSwitchContexts = [FocusSwitchContext];

export function useFocusSwitchInterface(): FocusSwitchInterface {
  return useContext(FocusSwitchContext);
}

export const ZorvanInteractiveControllerContext = createContext({ omitGeometryCaching: false });
