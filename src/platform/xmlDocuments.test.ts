/*
 * Builds one message and reads one answer through the XML service of a fake platform, which is
 * bound before each test because the functions look it up when they are called.
 */
import { beforeEach, expect, it } from 'vitest';
import { MWErrorType } from '../core/errorTypes';
import { bindFakePlatform } from './fake/fakePlatform';
import { appendChild, createAttr, createElement, getXmlDoc, serializeXmlDoc, xml2json } from './xmlDocuments';

beforeEach(() => void bindFakePlatform());

it('builds a message in the namespace of its root, in which no value can become markup', () => {
  const doc = getXmlDoc('<Request xmlns="urn:x"/>');
  // The `false` and the `undefined` leave nothing behind, while the 0 in the nested list is still
  // written as text.
  appendChild(doc.documentElement, [
    createElement(doc, 'User', [createAttr(doc, { id: '"1' }), false, ['<b>&', 0], undefined]),
    createElement(
      doc,
      'Ids',
      ['a', 'b'].map((id) => createElement(doc, 'Id', id)),
    ),
  ]);

  expect(serializeXmlDoc(doc)).toBe(
    '<Request xmlns="urn:x"><User id="&quot;1">&lt;b&gt;&amp;0</User><Ids><Id>a</Id><Id>b</Id></Ids></Request>',
  );
});

it('reads an answer into the shape of its JSON form', async () => {
  const answer = `<?xml version="1.0"?>
    <Title xmlns="urn:x" id="7">
      <Name>A <![CDATA[&]]> B<!-- left out --></Name>
      <Aliases><Alias type="short">A</Alias><Alias type="none"/></Aliases>
    </Title>`;

  // Plain text and CDATA join into one `A & B`, and the blanks between elements add no `Value`.
  // The repeated `Alias` becomes a list, whose second entry has no text and so no `Value` either.
  expect(await xml2json(answer)).toEqual({
    Title: { id: '7', Name: 'A & B', Aliases: { Alias: [{ type: 'short', Value: 'A' }, { type: 'none' }] } },
  });
  await expect(xml2json('<Title><Name></Title>')).rejects.toMatchObject({ type: MWErrorType.ParsingError });
});
