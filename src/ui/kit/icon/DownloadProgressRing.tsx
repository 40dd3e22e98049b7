import { createContext, useContext } from 'react';

/** In percent. Whoever shows `IconType.Downloading` follows the download and provides this around the icon. */
export const DownloadProgressContext = createContext(0);

/** The inside of an `Icon`: a ring that fills clockwise from the top, around a stop symbol. */
export function DownloadProgressRing() {
  const percent = useContext(DownloadProgressContext);
  return (
    <>
      <circle cx={12} cy={12} r={10} opacity={0.3} />
      <path d="M12 2a10 10 0 0 1 0 20 10 10 0 0 1 0-20" pathLength={100} strokeDasharray={`${percent} 200`} />
      <rect x={9.5} y={9.5} width={5} height={5} fill="currentColor" />
    </>
  );
}
