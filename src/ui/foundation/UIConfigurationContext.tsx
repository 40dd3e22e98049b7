import type { ReactNode } from 'react';
import { createContext, useMemo } from 'react';
import { dimensions } from './dimensions';

const spaces = dimensions.swimlane.spaceBetweenComponents;

/** What the application settles once for all screens. `spaceBetweenComponents` lies between one row and the next. */
const UIConfigurationContext = createContext<{ readonly spaceBetweenComponents: number }>({
  spaceBetweenComponents: spaces.normal,
});

interface ProviderProps {
  /** In layout units, or by its name as the settings have it. An unknown name is "normal". */
  readonly spaceBetweenComponents: number | string;
  readonly children: ReactNode;
}

export function UIConfigurationContextProvider({ spaceBetweenComponents: space, children }: ProviderProps) {
  const value = useMemo(() => {
    const units = typeof space === 'number' ? space : new Map(Object.entries(spaces)).get(space);
    return { spaceBetweenComponents: units ?? spaces.normal };
  }, [space]);
  return <UIConfigurationContext value={value}>{children}</UIConfigurationContext>;
}
