/** As the provider names them. */
export enum YunoPaymentMethodType {
  /** A slip that is paid at the bank. */
  Boleto = 'BOLETO',
  Card = 'CARD',
  /** A code that is paid on a phone. */
  Pix = 'PIX',
}
