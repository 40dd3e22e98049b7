/**
 * Fixed words and numbers of HTTP that requests are built from and answers compared with. The
 * values go over the wire or come from it, so a member may be renamed freely but its value may
 * not.
 */
export enum HttpMethods {
  GET = 'GET',
  POST = 'POST',
  PUT = 'PUT',
  PATCH = 'PATCH',
  DELETE = 'DELETE',
}

/**
 * Numeric, so that a member compares directly with `response.status`. 300 is the first code beyond
 * the successful 2xx range.
 */
export enum HttpStatus {
  Ok = 200,
  Created = 201,
  NoContent = 204,
  MultipleChoices = 300,
  BadRequest = 400,
  Unauthorized = 401,
  Forbidden = 403,
  NotFound = 404,
  RequestTimeout = 408,
  Conflict = 409,
  UnprocessableEntity = 422,
  TooManyRequests = 429,
  UnavailableForLegalReasons = 451,
  InternalServerError = 500,
  BadGateway = 502,
  ServiceUnavailable = 503,
  GatewayTimeout = 504,
}

/**
 * `httpLog` decides by these texts what to mask: `X-S-Session` and `X-Magic-Id` are hidden because
 * of a word in them. A changed or added name may therefore change what reaches the log.
 */
export enum RequestHeadersKeys {
  AcceptLanguage = 'Accept-Language',
  Authorization = 'Authorization',
  CacheControl = 'Cache-Control',
  ContentType = 'Content-Type',
  Cookie = 'Cookie',
  Location = 'Location',
  UserAgent = 'User-Agent',
  WWWAuthenticate = 'WWW-Authenticate',

  XLanguage = 'X-Language',
  XUserDevice = 'X-User-Device',
  XUserDomain = 'X-User-Domain',
  XUserAccountGroups = 'X-User-Account-Groups',
  XSSession = 'X-S-Session',
  VrxGpsInfo = 'Vrx-Gps-Info',
  XDeviceId = 'X-Device-Id',
  XParentalRating = 'X-Parental-Rating',
  XClientParams = 'X-Client-Params',
  XMagicID = 'X-Magic-Id',

  ClientAttributes = 'Client-Attributes',
  DrmAttributes = 'Drm-Attributes',
  /** The same for another licence proxy. */
  CustomData = 'x-dt-custom-data',

  XPellagonAuthToken = 'x-pellagon-auth-token',
  XPellagonDrmToken = 'x-pellagon-drm-token',
}

export enum ContentTypeValues {
  ApplicationJson = 'application/json',
  ApplicationUrlEncoded = 'application/x-www-form-urlencoded',
  TextXml = 'text/xml',
}
