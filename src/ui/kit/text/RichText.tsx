import { useState } from 'react';
import { ZorvanSuspense } from '../loading/ZorvanSuspense';
import { zorvanLazy } from '../zorvanLazy';
import type { RichTextProps } from './rich/RichTextComponent';

const RichTextComponent = zorvanLazy(async () => (await import('./rich/RichTextComponent')).RichTextComponent);

/** Shows the operator's HTML. The parser is fetched when there first is something to show. */
export function RichText(props: RichTextProps) {
  const [hasHadContent, setHasHadContent] = useState(false);
  if (props.htmlContent && !hasHadContent) setHasHadContent(true);
  if (!hasHadContent) return null;
  return (
    <ZorvanSuspense>
      <RichTextComponent {...props} />
    </ZorvanSuspense>
  );
}
