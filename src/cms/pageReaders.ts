/*
 * Picks out of a parsed `Page` what a special page needs: welcome content, login texts, feedback
 * reasons or a plain text. A reader finds the first component of a type, then checks the type of
 * its data source before using it. The searches differ in scope: welcome and login pages look in
 * the first group whatever its title, feedback and text pages in the first group that has one.
 * What isn't found gives an empty result and no error.
 */
import { ComponentDataSourceType, ComponentType } from './componentTypes';
import type { FeedbackDefinition } from './FeedbackDefinition';
import { FeedbackType } from './FeedbackDefinition';
import type { Component, ExternalLoginDataSource, Page, WelcomeContent } from './Page';
import { oneOf } from './parsers';

/**
 * Both forms of the welcome page end up in this shape, and `type` tells them apart.
 */
export interface WelcomePageData extends WelcomeContent {
  /** Absent in the older form. */
  readonly type?: ComponentDataSourceType.WelcomePage;
  /** Only in the older form. */
  readonly description?: string;
  /** Shown in place of the description. */
  readonly richTextDescription?: string;
}

/**
 * The newer form is tried first, so it wins on a page that has both, whatever their order there.
 */
export function parseWelcomePage(page: Page): WelcomePageData | null {
  return oneOf(welcomePageParser, legacyWelcomePageParser)(page);
}

export function parseExternalLoginPage(page: Page): ExternalLoginDataSource | null {
  const source = findInFirstGroup(page, ComponentType.ExternalLogin)?.dataSource;
  return source?.type === ComponentDataSourceType.ExternalLoginPage ? source : null;
}

/**
 * Tries the reasons, then the text box. An empty list of reasons counts as none, and so does an
 * empty text, so a page with only those gives `None`.
 */
export function parseFeedbackPageResponse(page: Page): FeedbackDefinition {
  const source = findComponentByType(page, ComponentType.FeedbackPage)?.dataSource;
  const reasons = source?.type === ComponentDataSourceType.FeedbackPage ? source.feedbackReasons : [];
  if (reasons.length > 0) return { type: FeedbackType.Reasons, reasons };
  const message = findTextBoxMessage(page);
  return message ? { type: FeedbackType.Message, message } : { type: FeedbackType.None };
}

/**
 * Turns the "" of `findTextBoxMessage` into null, so a caller can't tell an empty text from a
 * missing one.
 */
export function parseTextPageResponse(page: Page): string | null {
  return findTextBoxMessage(page) || null;
}

/** Searches only the first group that has a title. */
export function findComponentByType(page: Page, type: ComponentType): Component | undefined {
  // `pageFromJson` makes the title from the placeholder, so components without a placeholder form
  // a group titled "", which is passed over here.
  const group = page.componentGroup.find(({ title }) => title !== '');
  return group?.components.find((component) => component.type === type);
}

export function findTextBoxMessage(page: Page): string {
  return findContent(findComponentByType(page, ComponentType.TextBox)) ?? '';
}

/**
 * Undefined means that there is no text content, while an empty text comes back as "".
 */
export function findContent(component: Component | undefined): string | undefined {
  return component?.dataSource.type === ComponentDataSourceType.Content ? component.dataSource.data : undefined;
}

function welcomePageParser(page: Page): WelcomePageData | null {
  const source = findInFirstGroup(page, ComponentType.WelcomePage)?.dataSource;
  return source?.type === ComponentDataSourceType.WelcomePage ? source : null;
}

function legacyWelcomePageParser(page: Page): WelcomePageData | null {
  const source = findInFirstGroup(page, ComponentType.LegacyWelcomePage)?.dataSource;
  if (source?.type !== ComponentDataSourceType.LegacyWelcomePage) return null;
  // The members are copied one by one to leave the source's own `type` behind, since
  // `WelcomePageData` admits only the newer one.
  const { header, description, images, showSignUpSignInButton, link } = source;
  // Optional: without a text box this is undefined, and the plain description remains.
  const richTextDescription = findContent(findInFirstGroup(page, ComponentType.TextBox));
  return { header, description, richTextDescription, images, showSignUpSignInButton, link };
}

/**
 * A page without groups gives undefined.
 */
function findInFirstGroup(page: Page, type: ComponentType): Component | undefined {
  return page.componentGroup[0]?.components.find((component) => component.type === type);
}
