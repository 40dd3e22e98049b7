import type { BingeButtonsProps } from './BingeButtons';
import { BingeButtons } from './BingeButtons';
import { TouchCard } from './TouchCard';

interface Props extends BingeButtonsProps {
  /** Closes the player. */
  readonly onClose: () => void;
}

export function VodBingeWatchingOverlayPiccolo({ onClose, ...props }: Props) {
  return (
    <TouchCard testID="next_episode" media={props.title} onBack={onClose}>
      <BingeButtons {...props} />
    </TouchCard>
  );
}
