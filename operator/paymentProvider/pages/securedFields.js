// One field of the card form of @adyen/adyen-web, which speaks to it in messages of JSON. It has a frame for each.
const input = document.querySelector('input');

const FIELDS = {
  encryptedCardNumber: { length: 16, format: (digits) => digits.replace(/(\d{4})(?=\d)/g, '$1 ') },
  encryptedExpiryDate: { length: 4, format: (digits) => digits.replace(/^(\d\d)(\d)/, '$1/$2') },
  encryptedSecurityCode: { length: 3, format: (digits) => digits },
};

let config;

const tell = (message) =>
  parent.postMessage(JSON.stringify({ ...message, fieldType: config.fieldType, numKey: config.numKey }), '*');

/** Nobody's real card is accepted, so there is nothing to hide. */
const encrypt = (encryptedFieldName, text) => ({ encryptedFieldName, blob: btoa(text) });

function brandOf(digits) {
  if (digits.startsWith('67')) return 'maestro';
  return digits.startsWith('4') ? 'visa' : 'card';
}

function tellInput() {
  const { fieldType } = config;
  const { length, format } = FIELDS[fieldType];
  const digits = input.value.replace(/\D/g, '').slice(0, length);
  input.value = format(digits);
  const isNumber = fieldType === 'encryptedCardNumber';
  const brand = isNumber && { brand: brandOf(digits), cvcPolicy: 'required' };
  tell({ action: 'incomplete', error: '', ...brand });
  if (digits.length < length) return;
  const parts =
    fieldType === 'encryptedExpiryDate'
      ? [encrypt('encryptedExpiryMonth', digits.slice(0, 2)), encrypt('encryptedExpiryYear', `20${digits.slice(2)}`)]
      : [encrypt(fieldType, digits)];
  tell({ action: 'encryption', [fieldType]: parts, ...(isNumber && { endDigits: digits.slice(-4) }) });
}

addEventListener('message', ({ source, data }) => {
  if (source !== parent) return;
  const message = JSON.parse(data);
  if (config) {
    if (message.focus) input.focus();
    return;
  }
  config = message;
  const { color = '', fontSize = '' } = config.iframeUIConfig?.sfStyles?.base ?? {};
  Object.assign(input.style, { color, fontSize });
  input.placeholder = config.iframeUIConfig?.placeholders?.[config.fieldType] ?? '';
  tell({ action: 'config' });
});
input.addEventListener('input', tellInput);
input.addEventListener('focus', () => tell({ action: 'focus', focus: true }));
input.addEventListener('blur', () => tell({ action: 'focus', focus: false }));
input.addEventListener('keydown', ({ key }) => {
  if (key === 'Enter') tell({ action: 'enterKeyPressed' });
});
