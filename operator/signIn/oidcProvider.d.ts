/**
 * Types the deep import path with the package's own `Provider` class.
 */
declare module 'oidc-provider/lib/provider.js' {
  export { default as Provider } from 'oidc-provider';
}
