import { getUserAccountGroups, getUserDomain } from '../../backoffice/core/session';
import { defaultHomePageLink } from '../../cms/Menu';
import type { Component, FilterComponent } from '../../cms/Page';
import type { Unsubscribe } from '../../core/EventEmitter';
import { mw } from '../../core/mw';
import { waitAtMost } from '../../core/timers';
import { ContentQueryFlags } from '../../model/catalog/ContentFilter';
import { isBigScreen } from '../../platform/flags';
import { CatalogEvent } from '../../services/catalog/catalogEvents';
import type { PageRules } from '../pages/stack/PageLoader';
import { PageLoader } from '../pages/stack/PageLoader';
import { isSwimlaneComponent } from './componentRows';
import { fetchHomePage } from './fetchHomePage';
import { PageStack } from './PageStack';

/** A viewer who waits for longer gets the screen with its rows still loading. */
const FIRST_ROW_PATIENCE_MS = 300;

const RULES: PageRules = {
  tag: 'HomeScreen',
  // Only a big screen tells about the focused item.
  getContentQueryFlags: () => (isBigScreen ? ContentQueryFlags.ShortSynopsis : ContentQueryFlags.None),
};

/**
 * The page of the home screen and its rows. It stands outside React, so that the page can travel while the viewer is
 * signed in, and the screen is drawn once, with its first row.
 */
export class HomePage {
  readonly stack = new PageStack(() => this.fetch());
  /** The page's rows, whether or not they have anything to show. */
  components: readonly FilterComponent[] = [];
  /** What stands above the rows. */
  banners: readonly Component[] = [];
  readonly cms = mw.cms;
  private readonly loader = new PageLoader(() => RULES);
  private audience?: string;
  private viewer?: string;
  private stopListening?: Unsubscribe;

  constructor() {
    this.loader.onChange(() => this.showPage());
  }

  fetch(): void {
    this.audience = describeAudience();
    void this.loader.load(defaultHomePageLink.slug, fetchHomePage);
  }

  /** The rows ask for their content, so the viewer must be known. */
  start(): void {
    if (this.stopListening) return;
    this.viewer = describeViewer();
    this.stopListening = mw.catalog.on(CatalogEvent.ContentOutdated, () => this.fetch());
    if (this.audience === describeAudience()) this.showPage();
    else this.fetch();
  }

  stop(): void {
    this.stopListening?.();
    this.stopListening = undefined;
    this.audience = undefined;
    this.loader.cancel();
    this.stack.stop();
  }

  /** Its rows were filled for another profile, or in another language. */
  get isOutdated(): boolean {
    return this.stopListening !== undefined && this.viewer !== describeViewer();
  }

  private showPage(): void {
    const { fetching, error, components, promotionalBanners, grid, contentQueryFlags } = this.loader.getPage();
    if (fetching || !this.stopListening) return;
    if (error) {
      this.stack.showFailure(error);
    } else {
      this.banners = promotionalBanners;
      this.components = (grid ? [grid] : components).filter(isSwimlaneComponent);
      this.stack.showRows(this.components, contentQueryFlags);
    }
  }
}

/** By this the content service may choose the page. */
function describeAudience(): string {
  return JSON.stringify([mw.language.uiLanguage, getUserDomain(), getUserAccountGroups()]);
}

function describeViewer(): string {
  return `${mw.customer.currentProfile?.id} ${describeAudience()}`;
}

let prepared: HomePage | undefined;

/** A start replaces the services, and what was asked of the old ones may be another viewer's or another operator's. */
function getPreparedPage(): HomePage {
  if (prepared?.cms !== mw.cms || prepared.isOutdated) {
    prepared?.stop();
    prepared = new HomePage();
  }
  return prepared;
}

/** Asks for the page ahead of the screen that will take it. */
export function prepareHomePage(): void {
  getPreparedPage().fetch();
}

/** Never rejects, and never takes long. */
export async function awaitFirstRow(): Promise<void> {
  const page = getPreparedPage();
  page.start();
  await waitAtMost(FIRST_ROW_PATIENCE_MS, page.stack.awaitFirstRow());
}

export function takeHomePage(): HomePage {
  const page = getPreparedPage();
  prepared = undefined;
  return page;
}
