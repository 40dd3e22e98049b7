const provider = new URL('.', import.meta.url).href;

export function showFrame(parent, address, style) {
  const frame = document.createElement('iframe');
  frame.src = provider + address;
  frame.style.cssText = `border:0;${style}`;
  parent.append(frame);
  return frame;
}

export function listen(frame, onMessage) {
  const pass = ({ source, data }) => source === frame.contentWindow && onMessage(data);
  addEventListener('message', pass);
  return () => removeEventListener('message', pass);
}

/** A card is typed into a frame of the provider's, which the page around it can't read. */
export class CardElement {
  constructor(options = {}) {
    this.options = options;
    this.handlers = new Map();
    this.answers = new Map();
  }

  on(event, handler) {
    this.handlers.set(event, [...(this.handlers.get(event) ?? []), handler]);
    return this;
  }

  mount(place) {
    const parent = typeof place === 'string' ? document.querySelector(place) : place;
    this.frame = showFrame(parent, 'card.html', 'display:block;width:100%;height:1.2em');
    this.frame.title = 'Card';
    this.stop = listen(this.frame, ({ event, value, height, requestId }) => {
      if (requestId) return this.answers.get(requestId)?.(value);
      if (height) this.frame.style.height = `${height}px`;
      if (event === 'ready') this.update(this.options);
      for (const handler of this.handlers.get(event) ?? []) handler({ elementType: 'card', ...value });
    });
  }

  unmount() {
    this.stop?.();
    this.frame?.remove();
    this.frame = undefined;
  }

  destroy() {
    this.unmount();
    this.handlers.clear();
  }

  update(options) {
    this.options = { ...this.options, ...options };
    this.tell({ command: 'update', options: JSON.parse(JSON.stringify(this.options)) });
  }

  focus() {
    this.frame?.focus();
    this.tell({ command: 'focus' });
  }

  blur() {
    this.tell({ command: 'blur' });
  }

  clear() {
    this.tell({ command: 'clear' });
  }

  tell(message) {
    this.frame?.contentWindow.postMessage(message, provider);
  }

  /** Sends the card with these values to a call of the provider, and answers what it says. */
  send(call, values) {
    return new Promise((resolve) => {
      const requestId = `${Math.random()}`;
      this.answers.set(requestId, resolve);
      this.tell({ command: 'send', call, values, requestId });
    });
  }
}
