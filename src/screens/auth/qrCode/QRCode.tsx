import { useMemo } from 'react';
import { encode } from 'uqr';

export interface QRCodeProps {
  readonly url: string;
  /** Of the code itself. */
  readonly size: number;
  /** The white margin, without which a camera doesn't find the code on a dark screen. */
  readonly quietZone: number;
}

export function QRCode({ url, size, quietZone }: QRCodeProps) {
  const { data } = useMemo(() => encode(url, { ecc: 'M', border: 0 }), [url]);
  const path = data.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : ''))).join('');
  return (
    <svg
      data-testid="qr_code"
      aria-hidden="true"
      width={size}
      height={size}
      viewBox={`0 0 ${data.length} ${data.length}`}
      shapeRendering="crispEdges"
      style={{ boxSizing: 'content-box', padding: quietZone, borderRadius: quietZone / 2, background: 'white' }}
    >
      <path d={path} fill="black" />
    </svg>
  );
}
