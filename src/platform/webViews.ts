/** With a text, a page in a web view sends it to the application by this function of its window. */
export const WEB_VIEW_SEND_FUNCTION = 'sendToApplication';

export interface WebViewPage {
  readonly address: string;
  /** Runs in each page that has finished loading. */
  readonly script: string;
  readonly onMessage: (text: string) => void;
  /** The page didn't load. `description` names the error or the HTTP status, and the address. */
  readonly onFailed: (description: string) => void;
}

/** Pages of the operator within the application. */
export interface WebViews {
  /** Fills the element. Answers the function that takes the page away. */
  show(container: HTMLElement, page: WebViewPage): () => void;
}
