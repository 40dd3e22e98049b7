import type { ReactNode } from 'react';
import { useLayoutEffect, useState } from 'react';
import { BackLayer } from '../../input/BackLayer';
import { BackPopupContext, BackPressCapture } from '../../input/useBackPressCapture';
import { modalStack } from './ModalStack';
import { BlackPortal } from './namedPortals';
import type { PortalLayerPriority } from './PortalLayerPriority';

interface Props {
  readonly priority: PortalLayerPriority;
  /** Keeps the Tab key and screen readers out of the screen beneath. */
  readonly isBlocking?: boolean;
  /** Asked after whatever stands in it, and before all that lies beneath. True takes the key. */
  readonly onBackPressCapture?: () => boolean;
  readonly children?: ReactNode;
}

/** Draws its children above the screens, in a slot of its own. */
export function ZorvanDynamicPortal({ priority, isBlocking, onBackPressCapture, children }: Props) {
  const name = usePortalName(priority, isBlocking);
  if (!name) return null;
  return (
    <BackPopupContext value={name}>
      {onBackPressCapture && <BackPressCapture layer={BackLayer.Base} onBack={onBackPressCapture} />}
      <BlackPortal name={name}>{children}</BlackPortal>
    </BackPopupContext>
  );
}

/** Holds a slot while the component is mounted. It has no name in the first render. */
function usePortalName(priority: PortalLayerPriority, isBlocking = false): string | undefined {
  const [name, setName] = useState<string>();
  useLayoutEffect(() => {
    const allocated = modalStack.allocate(priority, isBlocking);
    setName(allocated);
    return () => modalStack.release(allocated);
  }, [priority, isBlocking]);
  return name;
}
