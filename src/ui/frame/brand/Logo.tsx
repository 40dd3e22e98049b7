import { brandName } from '../../../../packages/brand/brand';
import logo from '../../../../packages/brand/logo.svg?raw';
import { Drawing } from './Drawing';

export function Logo({ height }: { readonly height: number }) {
  return <Drawing svg={logo} height={height} label={brandName} />;
}
