import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import { Props, Propset, Relations, Resources } from '../protocol/vocabulary';
import type { QueryFacts } from '../QueryFacts';
import type { Question } from '../QuorinRequest';
import type { QueryRecord } from '../transport/documents';
import { createResourceQuery, createResourcesQuery, createRootRelationQuery } from '../transport/documents';
import { all, any, hasTitles } from './filters';
import { isSuitable, titlesFilter } from './parts';

const isPersonal = '(CustomProperties.href==IsPersonal&&CustomProperties==True)';

/** Whether there is anything in a category, not what. */
function contentParts(facts: QueryFacts): QueryRecord {
  const any = { propset: Propset.None, limit: 1 };
  return {
    Titles: { ...any, filter: titlesFilter(facts) },
    SeriesCollection: { ...any, filter: isSuitable(facts) || undefined },
  };
}

/** Of the categories that lead to anything. */
function categoriesPart(facts: QueryFacts, props: string): QueryRecord {
  const isFilled = any(hasTitles, 'SeriesCollection>0', 'ChildCategoryCount>0');
  const isPlayable = facts.settings.vodEnabledContainsContentViewableOnCpe && 'ContainsContentViewableOnCpe==true';
  return {
    props,
    sort: Props.Ordinal,
    filter: all(any(isPersonal, `(${all(isFilled, isPlayable)})`), isSuitable(facts)),
    ...contentParts(facts),
  };
}

/** There is one. */
export const getRootCategory: Question = (facts) => {
  const { Category } = facts.propertyLists;
  const query = {
    props: Category.rootcategory,
    sort: Props.Ordinal,
    limit: 1,
    ChildCategories: categoriesPart(facts, Category.extended),
  };
  return createRootRelationQuery(facts, { relationName: Relations.RootCategories, query });
};

export const getCategory =
  (id: string): Question =>
  (facts) => {
    const { Category } = facts.propertyLists;
    const query = {
      props: Category.extended,
      ...contentParts(facts),
      ChildCategories: categoriesPart(facts, Category.extended),
    };
    return createResourceQuery(facts, { resourceType: Resources.Category, resourceId: id, query });
  };

/** To which a channel or another category leads. Each category within is a row. */
export const getLinkedCategory =
  (id: string, aliasType: string): Question =>
  (facts) => {
    const { Category } = facts.propertyLists;
    const ChildCategories = { props: Category.extended, sort: Props.Ordinal, filter: isSuitable(facts) || undefined };
    const category = { resourceType: Resources.Category, resourceId: id, resourceAttributes: { aliasType } };
    return createResourceQuery(facts, { ...category, query: { props: Category.basic, ChildCategories } });
  };

/** Which of them are for adults alone. */
export const getAdultMarks =
  (filters: readonly ContentFilter[]): Question =>
  (facts) =>
    createResourcesQuery(facts, {
      resourceType: Resources.Category,
      resourceIds: filters.map(({ value, aliasType }) => ({ id: value, attributes: { aliasType } })),
      query: { props: facts.propertyLists.Category.adults },
    });
