import { mw } from '../../core/mw';
import { BaseAdapter } from './BaseAdapter';

/** Stands in while no back office is chosen, so that nobody needs to test for an adapter. It offers nothing. */
export class InvalidBO extends BaseAdapter {
  private static instance: InvalidBO | undefined;

  static getInstance(): InvalidBO {
    InvalidBO.instance ??= new InvalidBO();
    return InvalidBO.instance;
  }

  override createConfiguration() {
    return mw.configuration;
  }
}
