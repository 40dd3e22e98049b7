/** Without the marks that rule directions and line breaks. */
export const toPlainText = (info: string): string =>
  info.replace(/[\u200e\u200f\u202a-\u202e\u2066-\u2069\ufeff]/g, '').replace(/\u00a0/g, ' ');
