/** Links that open the application from outside it. */
export interface LinkService {
  /** The link that started the application. */
  getLaunchLink(): Promise<string | undefined>;
  /** Links that arrive while the application runs. */
  onOpened(listener: (link: string) => void): () => void;
  /** It has been shown or refused, and must not come again with a restart. */
  forget(link: string): void;
}
