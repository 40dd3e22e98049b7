import type { HttpRequest } from '../../src/platform/http';

/** Sends requests as a browser does. Node keeps no cookies, and one service has one, for its session. */
export function fetchWithCookie() {
  let cookie = '';
  return async (url: string, request: HttpRequest): Promise<Response> => {
    const sendsCookie = cookie && request.credentials === 'include';
    const headers = { ...request.headers, ...(sendsCookie && { cookie }) };
    const response = await fetch(url, { ...request, headers });
    [cookie = cookie] = response.headers.get('set-cookie')?.split(';') ?? [];
    return response;
  };
}
