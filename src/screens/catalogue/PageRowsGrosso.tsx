import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { Wall } from '../../ui/kit/rows/Wall';
import type { PageRowsProps } from './PageRows';

export function PageRowsGrosso({ top, ...rows }: PageRowsProps) {
  const { width, height } = useScreenInfo().size;
  return <Wall {...rows} width={width} height={height - top} />;
}
