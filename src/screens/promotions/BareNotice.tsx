import { View } from '../../ui/foundation/elements/View';
import { PageNotice } from '../pages/stack/PageNotice';
import type { ComponentStackProps, PageBanner } from './usePageBanner';

interface BareNoticeProps extends Pick<ComponentStackProps, 'rows' | 'restart'> {
  readonly banner?: PageBanner;
  /** Of what the rows would have. */
  readonly height: number | string;
}

/** Says why a page is bare that has only a banner. That stays beside it, since nobody else asks for its items again. */
export function BareNotice({ rows, restart, banner, height }: BareNoticeProps) {
  if (rows.length > 0 || banner?.numberOfItems !== 0) return null;
  const { error } = banner;
  return (
    <View style={{ height }}>
      <PageNotice status={error ? { kind: 'failed', error } : { kind: 'empty' }} onRetry={restart} />
    </View>
  );
}
