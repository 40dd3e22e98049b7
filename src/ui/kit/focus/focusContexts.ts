/*
 * Carries focus reports up to the nearest switch, and a measuring choice down.
 */
import { createContext, useContext } from 'react';

export interface FocusSwitchInterface {
  on(): void;
  off(): void;
}

/**
 * The empty default lets an outermost switch forward unconditionally.
 */
export const FocusSwitchContext = createContext<FocusSwitchInterface>({ on() {}, off() {} });

export function useFocusSwitchInterface(): FocusSwitchInterface {
  return useContext(FocusSwitchContext);
}

export const ZorvanInteractiveControllerContext = createContext({ omitGeometryCaching: false });
