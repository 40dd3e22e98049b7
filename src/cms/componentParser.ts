/*
 * Turns one component in the current JSON form into a `Component`, or into null where it can't be
 * read. `componentParser` checks the type and the outer shape, then `readBody` picks the data
 * source and settings by type, handing rows of media to `swimlaneParser`. The helpers
 * `readReference` and `readWelcome` reject through `rejectComponent`, and the branches that use
 * them pass the null on, so that a component comes out whole or not at all.
 */
import type { Fields } from '../core/lenient';
import { fieldsOf, recordsOf, textOf } from '../core/lenient';
import { Log } from '../core/log';
import { isRecord } from '../core/wire';
import { ComponentDataSourceType, ComponentType } from './componentTypes';
import type { Component, WelcomeContent } from './Page';
import { PAGE_MAPPER_TAG, rejectComponent } from './rejectComponent';
import { readItemsLimit, swimlaneParser } from './swimlaneParser';

type Body = Pick<Component, 'dataSource' | 'settings'>;

/** The current form of a component, whose `data` holds its settings. */
export function componentParser(json: Fields): Component | null {
  // Compared with the enum's values, so a type the application doesn't know gives undefined, and
  // the component is dropped below.
  const type = Object.values(ComponentType).find((candidate) => candidate === json.type);
  // A text as `data` belongs to the older form and is declined here. A missing `data` passes, as a
  // text box needs none.
  if (!type || !isRecord(json.dataSource) || typeof json.data === 'string') return null;
  const body = readBody(type, fieldsOf(json.data), json.dataSource, textOf(json.extraData));
  return body && { title: textOf(json.title), type, ...body };
}

function readBody(type: ComponentType, data: Fields, source: Fields, extraData: string): Body | null {
  switch (type) {
    case ComponentType.Swimlane:
    case ComponentType.Grid:
    case ComponentType.SwimlaneWithHighlightedBanner:
    case ComponentType.Hotspot:
    case ComponentType.SwimlaneReels:
    case ComponentType.SwimlaneChannels:
    case ComponentType.SwimlaneLiveEvents:
    case ComponentType.SwimlaneSports:
    case ComponentType.SwimlaneExtended:
    case ComponentType.HeroBanner:
      return swimlaneParser(type, data, source);
    case ComponentType.GridMenu:
    case ComponentType.SwimlaneMenu: {
      // In the settings, the parsed limit is spread after the raw `data` and so replaces the raw
      // one: an `itemsLimit` of "" becomes undefined.
      const menuSlug = readReference(type, source, ComponentDataSourceType.Menu);
      return menuSlug === null
        ? null
        : {
            dataSource: { type: ComponentDataSourceType.Menu, menuSlug },
            settings: { ...data, ...readItemsLimit(data) },
          };
    }
    case ComponentType.TextBox: {
      const text = readReference(type, source, ComponentDataSourceType.Content);
      // Compared with null and not tested for truth, so an empty text still gives a component.
      return text === null ? null : { dataSource: { type: ComponentDataSourceType.Content, data: text } };
    }
    case ComponentType.DynamicBanner:
      // The source holds nothing: what came in `data` goes on unchanged as the settings.
      return { dataSource: { type: ComponentDataSourceType.None }, settings: data };
    case ComponentType.LegacyWelcomePage: {
      const welcome = readWelcome(type, data, data.description, extraData);
      const description = textOf(data.description);
      return welcome && { dataSource: { type: ComponentDataSourceType.LegacyWelcomePage, ...welcome, description } };
    }
    case ComponentType.WelcomePage: {
      // An empty `qrCodeUri` becomes undefined, so that the link is absent. The older page above
      // takes its link from `extraData` instead, and passes it on even when empty.
      const welcome = readWelcome(type, data, data.richTextDescription, textOf(data.qrCodeUri) || undefined);
      const richTextDescription = textOf(data.richTextDescription);
      return welcome && { dataSource: { type: ComponentDataSourceType.WelcomePage, ...welcome, richTextDescription } };
    }
    case ComponentType.ExternalLogin: {
      // Nothing is required of a login page: a missing header or description becomes an empty text
      // and does not reject the component.
      const texts = { header: textOf(data.header), richTextDescription: textOf(data.richTextDescription) };
      return {
        dataSource: { type: ComponentDataSourceType.ExternalLoginPage, ...texts, images: recordsOf(data.images) },
      };
    }
    case ComponentType.FeedbackPage: {
      // Other members of a reason are kept. The three texts are set after them, so each is a
      // string whatever the JSON held.
      const feedbackReasons = recordsOf(data.feedbackReasons).map((reason) => ({
        ...reason,
        name: textOf(reason.name),
        description: textOf(reason.description),
        reportedName: textOf(reason.reportedName),
      }));
      return { dataSource: { type: ComponentDataSourceType.FeedbackPage, feedbackReasons } };
    }
    case ComponentType.Banner:
    case ComponentType.SwimlaneBanner:
      Log.info(PAGE_MAPPER_TAG, `Parsing component of type ${type} not implemented yet!`);
      return null;
    // Only the older form has these, and the pages that Pellagon makes of its folders.
    case ComponentType.VarnelNode:
    case ComponentType.Content:
    case ComponentType.Custom:
    case ComponentType.Filterng:
    case ComponentType.Menu:
    case ComponentType.FolderSwimlane:
      return null;
  }
}

/**
 * Gives the first reference and ignores further ones. The list is checked before the type, so a
 * source that fails both checks is reported as having no references.
 */
function readReference(type: ComponentType, source: Fields, expected: ComponentDataSourceType): string | null {
  const { references } = source;
  if (!Array.isArray(references) || references.length === 0) return rejectComponent(type, 'no references');
  if (source.type !== expected) return rejectComponent(type, `invalid dataSource type: ${source.type}`);
  const [reference] = references;
  return typeof reference === 'string' ? reference : rejectComponent(type, 'invalid dataSource.references');
}

/**
 * Header and description must be strings, but may be empty. The caller chooses the member that
 * serves as description, so one check does for both forms of the page.
 */
function readWelcome(type: ComponentType, data: Fields, description: unknown, link?: string): WelcomeContent | null {
  const { header, images, showSignUpSignInButton } = data;
  if (typeof header !== 'string' || typeof description !== 'string') {
    return rejectComponent(type, 'invalid data:', header, description);
  }
  // Only an explicit false hides the button: a missing member or null gives true.
  return { header, images: recordsOf(images), showSignUpSignInButton: showSignUpSignInButton !== false, link };
}
