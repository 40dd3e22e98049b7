import type { ParamListBase } from '@react-navigation/core';
import { createNavigationContainerRef } from '@react-navigation/core';

/** The navigation that is on screen, for whoever stands outside it. It is not ready in states that show none. */
export const navigationRef = createNavigationContainerRef<ParamListBase>();
