import type { ConfigTree } from '../sections';
import { zvffConfig } from '../ZVFF';

/**
 * The root of a row of classes that each add the getters of one subject, and that ends in `Configuration`. Getters
 * are read for every tile at every render: they read the tree and copy nothing. Units are those of their keys.
 */
export abstract class SettingsView {
  protected get tree(): ConfigTree {
    return zvffConfig.getConfig();
  }
}
