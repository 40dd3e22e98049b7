import { beforeEach, expect, it } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { SessionDocument } from '../protocol/sessions';
import type { QuorinRequest } from '../QuorinRequest';
import * as documents from './documents';

const facts = { language: 'he' };
const identity = { CustomerId: '7' };
const BEGIN = '<Request xmlns="urn:tesmir:quorinweb:1.0">';
const PARAMETERS =
  '<Parameters><Parameter name="Language">he</Parameter><Parameter name="Output">JSON</Parameter></Parameters>';
const IDENTITY = '<Identity><CustomerId>7</CustomerId></Identity>';

beforeEach(() => void bindFakePlatform());

it.each<[name: string, request: () => QuorinRequest, expected: string]>([
  [
    'a relation of the root, with sub-queries in sub-queries',
    () => {
      const query = { sort: undefined, filter: 'a<b&&c=="d"', Products: { limit: 1, Titles: {} } };
      return documents.createRootRelationQuery(facts, { identity, relationName: 'Channels', query });
    },
    `${PARAMETERS}${IDENTITY}<RootRelationQuery relationName="Channels">` +
      '<Options><Option type="filter">a&lt;b&amp;&amp;c=="d"</Option></Options>' +
      '<SubQueries><SubQuery relationName="Products"><Options><Option type="limit">1</Option></Options>' +
      '<SubQueries><SubQuery relationName="Titles"/></SubQueries></SubQuery></SubQueries></RootRelationQuery>',
  ],
  [
    'resources by ids of different kinds',
    () => {
      const resourceIds = [{ id: '1' }, { id: '2', attributes: { aliasType: 'IngestId' } }];
      return documents.createResourcesQuery(facts, { resourceType: 'Title', resourceIds, query: { props: 'Name' } });
    },
    `${PARAMETERS}<ResourcesQuery resourceType="Title"><ResourceIds><ResourceId>1</ResourceId>` +
      '<ResourceId aliasType="IngestId">2</ResourceId></ResourceIds>' +
      '<Options><Option type="props">Name</Option></Options></ResourcesQuery>',
  ],
  [
    'options and sub-queries by type of resource',
    () => {
      const resource = { resourceType: 'Category', resourceId: 'new', relationName: 'Titles' } as const;
      return documents.createExtendedRelationQuery(facts, { ...resource, query: { limit: 2, Events: { limit: 1 } } });
    },
    `${PARAMETERS}<RelationQuery relationName="Titles" resourceId="new" resourceType="Category">` +
      '<Options><Option type="limit" resourceType="Category">2</Option></Options>' +
      '<SubQueries><SubQuery relationName="Events" resourceType="Category">' +
      '<Options><Option type="limit">1</Option></Options></SubQuery></SubQueries></RelationQuery>',
  ],
  [
    'several relations of a resource',
    () =>
      documents.createRelationsQuery(facts, {
        identity,
        resourceType: 'Category',
        resourceId: 'new',
        relations: ['Titles', 'SeriesCollection'],
        options: [{ options: { limit: 3 } }, { resourceType: 'Title', options: { props: 'Name' } }],
        subQueries: [{ resourceType: 'Title', relationName: 'Events', subQuery: { limit: 1 } }],
      }),
    `${IDENTITY}${PARAMETERS}<RelationsQuery resourceType="Category" resourceId="new">` +
      '<RelationNames><RelationName>Titles</RelationName><RelationName>SeriesCollection</RelationName></RelationNames>' +
      '<Options><Option type="limit">3</Option><Option type="props" resourceType="Title">Name</Option></Options>' +
      '<SubQueries><SubQuery relationName="Events" resourceType="Title">' +
      '<Options><Option type="limit">1</Option></Options></SubQuery></SubQueries></RelationsQuery>',
  ],
  [
    'an action with arguments that hold elements',
    () => {
      const Consents = [{ name: 'Consent', attributes: { version: '2', type: 'ads' }, value: true }];
      const action = { actionName: 'Update', resourceType: 'Customer', resourceId: '7' } as const;
      return documents.createActionQuery(facts, {
        ...action,
        elements: [{ Consents }],
        options: { props: 'Consents' },
      });
    },
    `${PARAMETERS}<ActionQuery actionName="Update" resourceType="Customer" resourceId="7">` +
      '<Options><Option type="props">Consents</Option></Options><Arguments><Argument name="Consents">' +
      '<Consent version="2" type="ads">true</Consent></Argument></Arguments></ActionQuery>',
  ],
  [
    'an action on several resources, which needs no language',
    () => {
      const resources = ['1', { id: '2', args: { Language: ['en', 'he'] } }];
      return documents.createActionsQuery(facts, { actionName: 'Update', resourceType: 'Recording', resources });
    },
    '<Parameters><Parameter name="Output">JSON</Parameter></Parameters>' +
      '<ActionsQuery actionName="Update" resourceType="Recording"><Resources><Resource id="1"/><Resource id="2">' +
      '<Arguments><Argument name="Language">en</Argument><Argument name="Language">he</Argument></Arguments>' +
      '</Resource></Resources></ActionsQuery>',
  ],
])('writes %s', (_name, request, expected) => {
  expect(request()).toEqual({ method: 'POST', body: `${BEGIN}${expected}</Request>` });
});

it('writes the documents of sessions, in no namespace', () => {
  expect(documents.createSessionDocument(SessionDocument.End, { TrackId: 0, TimeOffset: 12 })).toBe(
    '<DeleteSession><TrackId>0</TrackId><TimeOffset>12</TimeOffset></DeleteSession>',
  );
});
