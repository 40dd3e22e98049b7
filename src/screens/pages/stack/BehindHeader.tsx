import type { CSSProperties, ReactNode, UIEvent } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import './pageContent.css';

const { height } = dimensions.screen.header;
const style = { marginTop: -height, '--header': `${height}px` } as CSSProperties;

/** Only a picture may shine through the header. */
function markScrolled({ target, currentTarget }: UIEvent<HTMLElement>): void {
  const { scrollTop, parentElement } = target as HTMLElement;
  if (parentElement !== currentTarget) return;
  if (scrollTop > height / 2) currentTarget.dataset.scrolled = '';
  else delete currentTarget.dataset.scrolled;
}

/** A page that scrolls behind the header of a touch screen. */
export function BehindHeader({ children }: { readonly children: ReactNode }) {
  return (
    <div className="page-content" style={style} onScrollCapture={markScrolled}>
      {children}
      <div className="page-head-shadow" />
    </div>
  );
}
