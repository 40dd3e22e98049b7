import { useEffect, useRef } from 'react';
import { Log } from '../../../core/log';

type Props = Readonly<Record<string, unknown>>;

/** For debugging: logs which props differ from those of the render before. */
export function useWhyDidYouUpdate(name: string, props: Props): void {
  const held = useRef(props);
  useEffect(() => {
    const former = held.current;
    held.current = props;
    const changes = Object.keys({ ...former, ...props })
      .filter((key) => former[key] !== props[key])
      .map((key) => [key, { from: former[key], to: props[key] }]);
    if (changes.length > 0) Log.info('[why-did-you-update]', name, Object.fromEntries(changes));
  });
}
