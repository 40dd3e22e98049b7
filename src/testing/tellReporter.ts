import type { UIReport, UIReports } from '../backoffice/core/RootReporter';

interface Listener {
  handleUIEvent(report: UIReport): void;
}

/** As the door of all reports does. */
export function tellReporter<Name extends keyof UIReports>(
  reporter: Listener,
  name: Name,
  ...[payload]: UIReports[Name]
): void {
  reporter.handleUIEvent({ name, payload } as UIReport);
}
