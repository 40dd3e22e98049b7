import type { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { boProxy } from '../../../backoffice/core/boProxy';
import type { ConfigTree } from '../sections';
import { zvffConfig } from '../ZVFF';

/**
 * The root of a row of classes that each add the getters of one subject, and that ends in `Configuration`. Getters
 * are read for every tile at every render: they read the tree and copy nothing. Units are those of their keys. A layer
 * replaces a record inside a section whole, and a member that it leaves out reads as off, 0 or empty.
 */
export abstract class SettingsView {
  protected get tree(): ConfigTree {
    return zvffConfig.getConfig();
  }

  /** False while no back office is chosen. */
  isFeatureBOSupported(feature: BODependantFeatures): boolean {
    return boProxy.bo.isFeatureSupported(feature);
  }
}
