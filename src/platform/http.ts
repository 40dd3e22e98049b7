export interface HttpRequest {
  readonly method?: string;
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string | FormData;
  readonly credentials?: 'include' | 'omit' | 'same-origin';
  /** With "error" a redirect counts as a transfer that fails. */
  readonly redirect?: 'follow' | 'error';
}

export interface HttpHeaders {
  get(name: string): string | null;
  forEach(visit: (value: string, name: string) => void): void;
}

export interface HttpResponse {
  readonly status: number;
  readonly statusText: string;
  readonly ok: boolean;
  readonly headers: HttpHeaders;
  /** Where the redirects have led. */
  readonly url?: string;
  readonly body?: { cancel(): Promise<void> } | null;
  text(): Promise<string>;
  arrayBuffer?(): Promise<ArrayBuffer>;
}

export type RequestInterceptor = (url: string, request: HttpRequest) => readonly [url: string, request: HttpRequest];

export interface HttpClient {
  /** For a platform that must change every request. Each gets what the one before it answered. */
  readonly requestInterceptors?: readonly RequestInterceptor[];
  /** Resolves for every status, and rejects when the transfer fails. */
  fetch(url: string, request: HttpRequest): Promise<HttpResponse>;
}
