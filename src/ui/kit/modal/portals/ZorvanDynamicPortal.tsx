import type { ReactNode } from 'react';
import { useLayoutEffect, useState } from 'react';
import { useBackPressCapture } from '../../input/useBackPressCapture';
import { modalStack, useModalSlots } from './ModalStack';
import { BlackPortal } from './namedPortals';
import type { PortalLayerPriority } from './PortalLayerPriority';

interface Props {
  readonly priority: PortalLayerPriority;
  /** Keeps the Tab key and screen readers out of the screen beneath. */
  readonly isBlocking?: boolean;
  /** Asked only while this slot is the top one. True takes the key. */
  readonly onBackPressCapture?: () => boolean;
  readonly children?: ReactNode;
}

/** Draws its children above the screens, in a slot of its own. */
export function ZorvanDynamicPortal({ priority, isBlocking, onBackPressCapture, children }: Props) {
  const name = usePortalName(priority, isBlocking);
  const isTop = useIsTopPortal(name);
  useBackPressCapture(() => isTop && (onBackPressCapture?.() ?? false));
  return name ? <BlackPortal name={name}>{children}</BlackPortal> : null;
}

/** Holds a slot while the component is mounted. It has no name in the first render. */
export function usePortalName(priority: PortalLayerPriority, isBlocking = false): string | undefined {
  const [name, setName] = useState<string>();
  useLayoutEffect(() => {
    const allocated = modalStack.allocate(priority, isBlocking);
    setName(allocated);
    return () => modalStack.release(allocated);
  }, [priority, isBlocking]);
  return name;
}

export function useIsTopPortal(name: string | undefined): boolean {
  return useModalSlots((slots) => name !== undefined && slots[slots.length - 1]?.name === name);
}
