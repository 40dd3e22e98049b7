import { brandName } from '../../../packages/brand/brand';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { LogLine } from '../../core/log';
import { Log } from '../../core/log';
import { MINUTE_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import { appVersion } from '../environment';
import type { LogFiles } from '../logFiles';
import { saveFile } from '../saveFile';
import { renderLogValue } from './renderLogValue';

const MOST_CHARACTERS = 1_000_000;
const MOST_OF_A_VALUE = 4000;
const LEVELS = ['DEBUG', 'PROFILER', 'INFO', 'WARN', 'ERROR'];
const PATH = '/logs/';

/** Keeps the log of this run as text, the newest of it, and hands it out as one file. */
export function createBrowserLogFiles(): LogFiles {
  const lines: string[] = [];
  let length = 0;
  let mostOfAValue = MOST_OF_A_VALUE;
  const startedAt = new Date(performance.timeOrigin).toISOString();
  // Of an extension that browsers let a page share.
  const fileName = `log-${startedAt.slice(0, 19).replace(/:/g, '-')}.txt`;

  Log.recordBy(({ atMs, level, tag, values }: LogLine) => {
    const text = values.map((value) => renderLogValue(value, mostOfAValue)).join(' ');
    const line = `${new Date(atMs).toISOString()} ${LEVELS[level]} (${tag}) ${text}\n`.slice(-MOST_CHARACTERS);
    lines.push(line);
    length += line.length;
    while (length > MOST_CHARACTERS) length -= lines.shift()?.length ?? 0;
  });
  const createFile = () => {
    const head = `${brandName} ${appVersion}, started ${startedAt}\n${navigator.userAgent}\n\n`;
    return new File([head, ...lines], fileName, { type: 'text/plain' });
  };

  return {
    getLogPaths: async () => [fileName],
    async syncLogFiles() {},
    setLimitPerLogEnabled(isEnabled) {
      mostOfAValue = isEnabled ? MOST_OF_A_VALUE : MOST_CHARACTERS;
    },
    async upload(form, address) {
      const body = new FormData();
      for (const { name } of form) body.append(name, createFile(), name);
      await post(toUrl(address), body);
    },
    async remove() {
      lines.length = 0;
      length = 0;
    },
    async share(title) {
      const file = createFile();
      const shared = { title, files: [file] };
      if (!navigator.canShare?.(shared)) return saveFile(fileName, file);
      try {
        await navigator.share(shared);
      } catch (error) {
        // So a browser reports the closing of its sheet.
        if (error instanceof DOMException && error.name === 'AbortError') return;
        Log.warn('LogFiles', 'The share sheet did not open', error);
        saveFile(fileName, file);
      }
    },
  };
}

/** "192.168.1.20:8000" is enough. A page may only ask servers that are as safe as its own. */
function toUrl(address: string): string {
  const scheme = location.protocol === 'https:' ? 'https' : 'http';
  const url = new URL(/^https?:\/\//.test(address) ? address : `${scheme}://${address}`);
  if (url.pathname === '/') url.pathname = PATH;
  return url.href;
}

async function post(url: string, body: FormData): Promise<void> {
  const answer = await waitAtMost(MINUTE_MS, fetch(url, { method: 'POST', body, credentials: 'omit' }));
  if (!answer) throw new MWError(MWErrorType.HttpTimeout, `No answer from ${url}`);
  if (!answer.ok) throw new MWError(MWErrorType.NetworkRequestFailed, `${url} answered ${answer.status}`);
}
