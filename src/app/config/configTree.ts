import { Log } from '../../core/log';
import { isRecord } from '../../core/wire';
import type { ConfigTree, Members } from './layers';
import { rememberLast } from './settings/rememberLast';
import type { Setting, ValueOf } from './settings/setting';
import { settingTables } from './settings/settingTables';

const NOT_SECTIONS = ['Profiles', 'BackOffices'];
/** Without a pause a server would be asked for ever, and without time no request could end. So 0 or less is a slip. */
const ABOVE_ZERO = [
  'Advertising.VMAPRefreshDelta',
  'BOIntegration.HTTPRequestTimeout',
  'EPG.EPGCacheTimespanSize',
  'NotificationService.NotificationsRetryInterval',
  'PVR.RecentRecordingsRefreshInterval',
  'Playback.RestorePlayback.RetryDelay',
  'Reporting.ReportingRetryPeriod',
  'Subscriptions.ValidateActiveSubscriptionDelay',
];
/** Stands for a record whose members have lines of their own. */
const RECORD_OF_SETTINGS: Setting = ['', 'section', {}];

/** Reads what the layers say, or else the default. A member that a layer's record leaves out is off, 0 or empty. */
export function readerOf<Line extends Setting>(line: Line): (tree: ConfigTree) => ValueOf<Line>;
export function readerOf([path, , value]: Setting): (tree: ConfigTree) => unknown {
  const [section = '', key, member] = path.split('.');
  if (!key) {
    const complete = rememberLast((members?: Members) => ({ ...(value as Members), ...members }));
    return (tree) => complete(tree[section]);
  }
  if (!member) return (tree) => tree[section]?.[key] ?? value;
  if (ABOVE_ZERO.includes(path)) return (tree) => (tree[section]?.[key] as Members | undefined)?.[member] ?? value;
  const empty = typeof value === 'string' ? '' : typeof value === 'number' ? 0 : false;
  return (tree) => {
    const record = tree[section]?.[key] as Members | undefined;
    return record ? (record[member] ?? empty) : value;
  };
}

/** Adds the defaults of all that no layer names. */
export const withDefaults = rememberLast((tree: ConfigTree): ConfigTree => {
  const complete: Record<string, Record<string, unknown>> = {};
  forEachSetting(([path, , value]) => {
    const [section = '', key, member] = path.split('.');
    complete[section] ??= {};
    const members = complete[section];
    if (!key) Object.assign(members, value);
    else if (!member) members[key] = value;
    else members[key] = { ...(members[key] as Members), [member]: value };
  });
  for (const [name, section] of Object.entries(tree)) complete[name] = { ...complete[name], ...section };
  return complete;
});

/**
 * Answers a new tree in which each key of the layer's sections replaces the key beneath it whole. A value of the wrong
 * type is left out, so that a slip in an operator's file can't crash the readers, who check nothing.
 */
export function mergeLayer(tree: ConfigTree, layer: unknown): ConfigTree {
  if (!isRecord(layer)) return tree;
  const sections: Record<string, Members> = {};
  for (const [name, section] of Object.entries(layer)) {
    if (!isRecord(section) || NOT_SECTIONS.includes(name)) continue;
    sections[name] = { ...tree[name], ...conformingMembers(section, findExample(name), name) };
  }
  return { ...tree, ...sections };
}

function conformingMembers(members: Members, examples: unknown, path: string): Members {
  const kept: Record<string, unknown> = {};
  for (const [key, member] of Object.entries(members)) {
    const memberPath = `${path}.${key}`;
    const example = isRecord(examples) ? (examples['*'] ?? examples[key]) : undefined;
    const value = conforming(member, example ?? findExample(memberPath), memberPath);
    if (value !== undefined) kept[key] = value;
  }
  return kept;
}

function conforming(value: unknown, example: unknown, path: string): unknown {
  if (value == null) return undefined;
  if (example === undefined) return value;
  if (Array.isArray(value) && Array.isArray(example)) {
    return value.map((item) => conforming(item, example[0], path)).filter((item) => item !== undefined);
  }
  if (isRecord(value) && isRecord(example)) return conformingMembers(value, example, path);
  if (typeof value === 'number' && ABOVE_ZERO.includes(path) && value <= 0) {
    Log.warn('ZVFF', 'Value that has to be above 0 left out:', path);
    return undefined;
  }
  const type = settingsByPath?.get(path)?.[1];
  if (type === 'pin') return /^\d{1,4}$/.test(String(value)) ? String(value).padStart(4, '0') : '';
  if (typeof value !== 'object' && typeof value === typeof example) return value;
  // 0 stands for none, but for a rating or a code within a list or record.
  if (typeof value === 'number' && typeof example === 'string')
    return value === 0 && type === 'text' ? '' : String(value);
  Log.warn('ZVFF', 'Value of the wrong type left out:', path);
  return undefined;
}

let settingsByPath: Map<string, Setting> | undefined;

/** Answers a value of the right type, or nothing for a key that no table has. */
function findExample(path: string): unknown {
  settingsByPath ??= indexSettings();
  const setting = settingsByPath.get(path);
  return setting && exampleOf(setting);
}

function indexSettings(): Map<string, Setting> {
  const found = new Map<string, Setting>();
  forEachSetting((setting) => {
    const path = setting[0];
    found.set(path, setting);
    const memberDot = path.indexOf('.', path.indexOf('.') + 1);
    if (memberDot > 0) found.set(path.slice(0, memberDot), RECORD_OF_SETTINGS);
  });
  return found;
}

function exampleOf([, type, value, shown]: Setting): unknown {
  switch (type) {
    // Of either type, which its reader tells apart.
    case 'space':
      return undefined;
    case 'texts':
      return [''];
    case 'numbers':
      return [0];
    case 'records':
      return [shown];
    case 'record':
    case 'section':
      return { ...value, ...shown };
    default:
      return value;
  }
}

function forEachSetting(visit: (setting: Setting) => void): void {
  for (const table of settingTables) {
    for (const name in table) {
      const line = table[name];
      if (typeof line === 'object') visit(line);
    }
  }
}
