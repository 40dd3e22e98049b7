/*
 * Checks that a query is named by its elements and attributes, and that a session's id can be read
 * back from the paths made with it.
 */
import { expect, it } from 'vitest';
import { nameQuery } from './queryNames';
import { CREATE_SESSION_PATH, endSessionPath, findSessionId, keepAlivePath } from './sessions';

/**
 * Neither `Request` nor `Parameters` fits the pattern of `nameQuery`, so the first element it
 * finds is the query itself.
 */
const inRequest = (query: string) => `<Request xmlns="urn:tesmir:quorinweb:1.0"><Parameters/>${query}</Request>`;

// Ids and alias types play no part in a name. "Guide" would be "Channel.ByIds" but for its
// sub-query of events. The last row composes "Event.Explode", which isn't in the list and so gives
// undefined.
it.each([
  ['Channels', '<RootRelationQuery relationName="Channels"><SubQueries/></RootRelationQuery>'],
  ['Event', '<ResourceQuery resourceType="Event" resourceId="7"/>'],
  ['Category', '<ResourceQuery aliasType="VodBackOfficeId" resourceType="Category" resourceId="new"/>'],
  ['Channel.ByIds', '<ResourcesQuery resourceType="Channel"><ResourceIds/></ResourcesQuery>'],
  ['Guide', '<ResourcesQuery resourceType="Channel"><SubQuery relationName="Events"/></ResourcesQuery>'],
  ['Category.Titles', '<ResourcesRelationQuery resourceType="Category" relationName="Titles"/>'],
  ['Category.Relations', '<RelationsQuery resourceType="Category" resourceId="new"/>'],
  ['Event.Record', '<ActionQuery actionName="Record" resourceType="Event" resourceId="7"/>'],
  ['Recording.Delete', '<ActionsQuery actionName="Delete" resourceType="Recording"/>'],
  ['AddCpeToCustomer', '<RootActionQuery actionName="AddCpeToCustomer"/>'],
  [undefined, '<ActionQuery actionName="Explode" resourceType="Event" resourceId="7"/>'],
])('names %s', (name, query) => {
  expect(nameQuery(inRequest(query))).toBe(name);
});

// The path counts only where the document has no element that gives a name.
it('names what is asked without a query', () => {
  expect(nameQuery('<DeleteSession><TrackId>0</TrackId></DeleteSession>')).toBe('Session.End');
  expect(nameQuery('', 'props/Features')).toBe('Features');
  expect(nameQuery('')).toBeUndefined();
});

// The slash in the id is encoded as "%2F", so it doesn't end the id. The path that creates a
// session fits neither form.
it('finds the session that a path names', () => {
  expect([keepAlivePath('a/b'), endSessionPath('a/b'), CREATE_SESSION_PATH].map(findSessionId)).toEqual([
    'a/b',
    'a/b',
    undefined,
  ]);
});
