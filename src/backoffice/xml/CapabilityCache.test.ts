/*
 * Runs the capability cache inside a whole adapter, against scripted answers and a fake clock. The
 * fixtures describe one resource each, in the mixed shapes the cache must cope with: single
 * objects beside lists, and names in varying case. Counting the requests for the resources shows
 * whether the copy on the device was used.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { HOUR_MS, SECOND_MS } from '../../core/time';
import { jsonResponse } from '../../platform/fake/ScriptedHttp';
import { createScriptedXmlAdapter } from '../../testing/scriptedAdapters';
import { BODependantFeatures } from '../core/backOfficeEvents';
import { QuorinAdapter } from './QuorinAdapter';

const names = (...values: string[]) => values.map((Value) => ({ Value }));

const ROOT = {
  id: 'Root',
  Properties: { Property: { Value: 'Features' } },
  Relations: { Relation: names('Favorites') },
};
/**
 * "Record" stands both in the plain list and in the extensions. The entry with the argument has to
 * win over the one without.
 */
const SERIES = {
  id: 'Series',
  Actions: {
    Action: names('Record'),
    ActionExtensions: { actionName: 'Record', Arguments: { Argument: { Value: 'SeedSeriesNumber' } } },
  },
};
const TITLE = {
  id: 'Title',
  Properties: { Property: names('name', 'Bookmark') },
  Relations: { Relation: names('Events') },
};

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('knows names in any case, and asks for no others', async () => {
  const { adapter } = await createScriptedXmlAdapter([TITLE]);
  const { capabilities } = adapter;
  // "Name" is a property and "EVENTS" a relation of the title; either kind will do here, but not
  // for `hasRelation` below.
  expect(capabilities.hasProperties('Title', 'Name,EVENTS')).toBe(true);
  expect(capabilities.hasProperties('Title', 'Name,Genres')).toBe(false);
  expect(capabilities.hasRelation('Title', 'Name')).toBe(false);
  expect(capabilities.propertyLists.Title).toMatchObject({
    personal: 'Bookmark',
    preview: 'Name',
    viewedRecording: 'Name',
  });
  // The answer doesn't describe this resource, so nothing about it is known and no name is left in
  // its list.
  expect(capabilities.propertyLists.Cpe).toEqual({ basic: '' });
});

it('tells which features they stand for', async () => {
  const { adapter, http } = await createScriptedXmlAdapter([SERIES]);
  const { PhraseSearch, Favorites, PVR, GuestBrowsing, SeriesPVRSeedSeasonSelection } = BODependantFeatures;
  const features = [PhraseSearch, Favorites, PVR, GuestBrowsing, SeriesPVRSeedSeasonSelection];
  const supported = () => features.filter((feature) => adapter.isFeatureSupported(feature));
  expect(supported()).toEqual([PVR, SeriesPVRSeedSeasonSelection]);

  http.on('/Resources', jsonResponse({ Resources: { Resource: ROOT } }));
  http.on('props/Features', jsonResponse({ Root: { Features: { Feature: ['Other', 'PhraseSearch'] } } }));
  // One millisecond more than an hour, because `renew` loads only when the last load is older than
  // that.
  await vi.advanceTimersByTimeAsync(HOUR_MS + 1);
  await adapter.capabilities.renew(adapter.capabilities.propertyLists);
  // The new answer replaces the old one whole: `Series` is no longer in it, and its seed feature
  // goes too.
  expect(supported()).toEqual([PhraseSearch, Favorites, PVR]);
});

it('begins with the copy on the device and loads anew later, unless the viewer has gone', async () => {
  const { http } = await createScriptedXmlAdapter([TITLE]);
  const readings = () => http.requestsTo('Resources').length;
  const startAgain = async () => {
    const adapter = new QuorinAdapter();
    await adapter.setParameters();
    return adapter;
  };
  const gone = await startAgain();
  gone.clear();
  const { capabilities } = await startAgain();
  // The one reading is that of the scripted adapter's own start. Both later starts found its copy.
  expect([capabilities.hasProperties('Title', 'Name'), readings()]).toEqual([true, 1]);
  await vi.advanceTimersByTimeAsync(30 * SECOND_MS);
  // Two and not three: `clear` stopped the timer of the first restart, so only the second one
  // loads anew.
  expect(readings()).toBe(2);
});

// The first copy is valid JSON but has no list of resources, the second is no JSON at all.
it.each(['{"resources":{}}', '{'])('loads what it can not read on the device: %s', async (copy) => {
  const { http, storage } = await createScriptedXmlAdapter([TITLE]);
  const key = [...storage.items.keys()].find((name) => name.endsWith('-Resources')) ?? '';
  storage.items.set(key, copy);
  const adapter = new QuorinAdapter();
  await adapter.setParameters();
  expect(adapter.capabilities.hasProperties('Title', 'Name')).toBe(true);
  // The second reading happens during the start itself, as no time has passed on the fake clock.
  expect(http.requestsTo('Resources')).toHaveLength(2);
});
