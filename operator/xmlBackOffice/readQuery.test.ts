/*
 * Checks readQuestion on request documents written out as text: nested sub-queries, options for
 * one resource type, arguments of resources, and documents that are refused. The helper wraps a
 * query in the same envelope each time, so a test spells out only its query element.
 */
import { expect, it } from 'vitest';
import { readQuestion } from './readQuery';

const inRequest = (query: string) =>
  `<Request xmlns="urn:tesmir:quorinweb:1.0"><Parameters><Parameter name="Language">he</Parameter></Parameters>
    <Identity><CustomerId>7</CustomerId><CpeId>tv</CpeId></Identity>${query}</Request>`;

it('reads who asks, and sub-queries below each other', () => {
  const question = readQuestion(
    inRequest(`<RootRelationQuery relationName="Channels">
      <Options><Option type="props">Name, Events</Option><Option type="search">Name^one</Option>
        <Option type="filter">Events&gt;0</Option><Option type="paging">40,20,tc</Option></Options>
      <SubQueries><SubQuery relationName="Events">
        <SubQueries><SubQuery relationName="Titles"><Options><Option type="limit">1</Option></Options></SubQuery></SubQueries>
      </SubQuery></SubQueries></RootRelationQuery>`),
  );
  // The blank after the comma in "Name, Events" is dropped. Filters list the search before the
  // filter, whatever their order in the document, and the paging "40,20,tc" splits into offset,
  // limit and count mode.
  expect(question).toMatchObject({
    ...{ kind: 'RootRelationQuery', relationNames: ['Channels'], language: 'he' },
    identity: { CustomerId: '7', CpeId: 'tv' },
    query: { props: ['Name', 'Events'], filters: ['Name^one', 'Events>0'], offset: 40, limit: 20, countMode: 'tc' },
  });
  expect(question.query.subQueries.get('Events')?.subQueries.get('Titles')?.limit).toBe(1);
});

it('tells what is asked of each type apart from what is asked of all', () => {
  const { query, queryOf, relationNames, resources } = readQuestion(
    inRequest(`<RelationsQuery resourceType="Category" resourceId="new" aliasType="VodBackOfficeId">
      <RelationNames><RelationName>Titles</RelationName><RelationName>Channels</RelationName></RelationNames>
      <Options><Option type="paging">0,20,rc</Option><Option type="props" resourceType="Title">Name</Option></Options>
      <SubQueries><SubQuery relationName="Contents" resourceType="Title"/></SubQueries></RelationsQuery>`),
  );
  expect([relationNames, resources]).toMatchObject([
    ['Titles', 'Channels'],
    [{ id: 'new', aliasType: 'VodBackOfficeId' }],
  ]);
  // The props and the sub-query are marked for Title, so the general query shows neither.
  expect([query.limit, query.props, query.subQueries.size]).toEqual([20, [], 0]);
  const ofTitles = queryOf('Title');
  // Nothing is inherited either way: the paging names no type, so its 20 doesn't bound the titles.
  expect([ofTitles.limit, ofTitles.props, ofTitles.subQueries.size]).toEqual([Number.POSITIVE_INFINITY, ['Name'], 1]);
  expect(queryOf('Channel').props).toEqual([]);
});

it('reads the arguments of each resource, also those that are repeated or hold an element', () => {
  const { resources } = readQuestion(
    inRequest(`<ActionsQuery actionName="Update" resourceType="Recording"><Resources><Resource id="a"/>
      <Resource id="b"><Arguments><Argument name="Day">Mo</Argument><Argument name="Day">Tu</Argument>
        <Argument name="Consents"><Consent version="2" type="Ads">Accept</Consent></Argument></Arguments></Resource>
      </Resources></ActionsQuery>`),
  );
  // The size counts names and not values: b has Day twice and Consents once, which makes 2.
  expect(resources.map(({ id, args }) => [id, args.size])).toEqual([
    ['a', 0],
    ['b', 2],
  ]);
  const args = resources[1]?.args;
  expect(args?.get('Day')?.map(({ text }) => text)).toEqual(['Mo', 'Tu']);
  // The value is the inner Consent element, so its attributes are told and not the name of the
  // Argument around it.
  expect(args?.get('Consents')).toEqual([{ text: 'Accept', attributes: { version: '2', type: 'Ads' } }]);
});

it.each([
  ['nothing', ''],
  ['half a document', '<Request><RootRelationQuery'],
  ['a document without a query', '<Request><Parameters/></Request>'],
])('refuses %s', (_, text) => {
  // The first two texts fail to parse. The third is sound XML, but no child of its root has a name
  // that ends in "Query".
  expect(() => readQuestion(text)).toThrow(/not XML|asks for nothing/);
});
