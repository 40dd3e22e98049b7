import { createContext } from 'react';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { EventEmitter } from '../../../core/EventEmitter';

/** A part of the application that the page may show over the picture. */
export interface SourceComponent {
  show(content: { readonly url?: string; readonly htmlContent?: string }): void;
  hide(): void;
}

interface SourceEvent {
  readonly eventName: 'register' | 'unregister';
  readonly id: string;
}

export class SourceRegistry extends EventEmitter<{ change: [SourceEvent] }> {
  private readonly components = new Map<string, SourceComponent>();

  register(id: string, component: SourceComponent): Unsubscribe {
    this.components.set(id, component);
    this.notify('change', { eventName: 'register', id });
    return () => {
      if (this.components.get(id) !== component) return;
      this.components.delete(id);
      this.notify('change', { eventName: 'unregister', id });
    };
  }

  find(id: string): SourceComponent | undefined {
    return this.components.get(id);
  }
}

export const SourceContext = createContext(new SourceRegistry());
