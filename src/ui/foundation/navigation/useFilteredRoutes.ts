import { useMemo, useState } from 'react';
import { AppRoutes } from '../../../core/AppRoutes';
import { mw } from '../../../core/mw';
import { PVREvent } from '../../../model/recordings/recordingTypes';
import { hasLibrary } from '../../../services/hasLibrary';
import { useServiceListener } from '../mwHooks/useServiceListener';

/** A menu tells several entries for one screen apart by a suffix: "home_2". */
export function extractRouteName(name: string): string {
  return name.split('_', 1)[0] ?? name;
}

/** Without the library, once a quota has told that this account can't record. */
export function useFilteredRoutes<Route extends { readonly name: string }>(routes: readonly Route[]): readonly Route[] {
  return useWithoutRecordings(routes, isRecordingsRoute);
}

export function useFilteredScreens<Screen extends { readonly appRoute: string }>(
  screens: readonly Screen[],
): readonly Screen[] {
  return useWithoutRecordings(screens, isRecordingsScreen);
}

const isRecordingsRoute = ({ name }: { readonly name: string }) => extractRouteName(name) === AppRoutes.Pvr;
const isRecordingsScreen = ({ appRoute }: { readonly appRoute: string }) => appRoute === AppRoutes.Pvr;

function useWithoutRecordings<Entry>(entries: readonly Entry[], isRecordings: (entry: NoInfer<Entry>) => boolean) {
  const [areHidden, setAreHidden] = useState(false);
  useServiceListener(
    PVREvent.PVRQuotaChanged,
    () => setAreHidden(!hasLibrary()),
    () => mw.pvr,
  );
  return useMemo(
    () => (areHidden && entries.some(isRecordings) ? entries.filter((entry) => !isRecordings(entry)) : entries),
    [entries, areHidden, isRecordings],
  );
}
