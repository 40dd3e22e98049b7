/** What we use of a package that describes itself nowhere. */
declare module 'youboralib' {
  type Options = Readonly<Record<string, unknown>>;

  interface Infinity {
    /** Opens a session. */
    begin(): void;
    fireNav(place: { readonly route: string; readonly page: string }): void;
    fireEvent(name: string, dimensions: object, values: object): void;
    fireSessionStop(): void;
  }

  /** Its requests wait until the service has said where to send them. */
  export class Plugin {
    readonly infinity: Infinity;
    /** Another one for each session. */
    readonly viewTransform: { isBlocking(request: null): boolean; on(event: 'done', listener: () => void): void };
    constructor(options: Options);
    setOptions(options: Options): void;
    disable(): void;
    /** The viewer has chosen something. */
    fireInit(): void;
    fireFatalError(code: string, message: string): void;
    fireStop(): void;
    setAdapter(adapter: object): void;
    removeAdapter(): void;
  }
}

declare module 'youbora-adapter-shaka' {
  import type shaka from 'shaka-player';

  export default class ShakaAdapter {
    constructor(player: shaka.Player);
    errorListener(event: Event): void;
  }
}
