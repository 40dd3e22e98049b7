import { loadErrorNames } from '../core/errors';
import { Log, LogLevel } from '../core/log';

// Most tests provoke failures on purpose, and their log lines would bury the one that matters.
Log.setLogLevel(process.env.TEST_LOG ? LogLevel.DEBUG : LogLevel.SILENT);

await loadErrorNames();
