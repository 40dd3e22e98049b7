/** Builds the requests of the JSON back office, and sends none. The builders stand in `requests/`, a file a subject. */
export * as Vrx8Api from './all';
