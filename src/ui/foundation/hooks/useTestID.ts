import { createContext, useContext } from 'react';

export interface TestProps {
  readonly testID?: string;
}

/** For each component's name: the test id that it takes here, or how that follows from its props. */
export type TestIDs = Readonly<Record<string, string | ((props: never) => string | undefined) | undefined>>;

export const TestIDContext = createContext<TestIDs>({});

/** The component's own `testID`, else what the nearest context says for its name. The caller adds its default. */
export function useTestID(props: TestProps, componentName: string): string | undefined {
  const entry = useContext(TestIDContext)[componentName];
  // The name alone ties an entry to the type of the props, which the compiler can't follow.
  return props.testID ?? (typeof entry === 'function' ? entry(props as never) : entry);
}
