const form = document.querySelector('form');
const { number, expiry, cvc, postalCode } = form.elements;
const digitsOf = (field) => field.value.replace(/\D/g, '');

const LENGTHS = new Map([
  [number, 16],
  [expiry, 4],
  [cvc, 3],
  [postalCode, 5],
]);

/** Of a country where the provider wants to know it, unless the shop hides the field. */
const CARD_WITH_POSTAL_CODE = '4000000000000507';

let hidesPostalCode = false;

const ERRORS = {
  invalid_number: 'Your card number is invalid.',
  invalid_expiry_year_past: 'Your card’s expiration date is in the past.',
};

/** To the page that shows this frame. The card itself never goes there. */
const tell = (message) => parent.postMessage(message, '*');
const isFull = (field) => digitsOf(field).length === LENGTHS.get(field);

/** Those that this card needs. */
function showFields() {
  postalCode.hidden = hidesPostalCode || digitsOf(number) !== CARD_WITH_POSTAL_CODE;
  return [number, expiry, cvc, postalCode].filter((field) => !field.hidden);
}

function hasCheckDigit(digits) {
  const sum = [...digits].reverse().reduce((total, digit, index) => {
    const value = index % 2 ? digit * 2 : Number(digit);
    return total + (value > 9 ? value - 9 : value);
  }, 0);
  return sum % 10 === 0;
}

function findError() {
  if (isFull(number) && !hasCheckDigit(digitsOf(number))) return 'invalid_number';
  const [month, year] = [digitsOf(expiry).slice(0, 2), digitsOf(expiry).slice(2)];
  const isPast = isFull(expiry) && new Date(2000 + Number(year), Number(month)) <= new Date();
  return isPast ? 'invalid_expiry_year_past' : undefined;
}

function format(field) {
  const digits = digitsOf(field).slice(0, LENGTHS.get(field));
  if (field === number) field.value = digits.replace(/(\d{4})(?=\d)/g, '$1 ');
  else if (field === expiry) field.value = digits.replace(/^(\d\d)(\d)/, '$1 / $2');
  else field.value = digits;
}

function tellChange() {
  const fields = showFields();
  const code = findError();
  form.classList.toggle('invalid', Boolean(code));
  tell({
    event: 'change',
    value: {
      empty: fields.every((field) => !field.value),
      complete: !code && fields.every(isFull),
      error: code && { type: 'validation_error', code, message: ERRORS[code] },
      brand: number.value.startsWith('4') ? 'visa' : 'unknown',
    },
  });
}

async function send({ call, values, requestId }) {
  const card = { number: digitsOf(number), expiry: digitsOf(expiry), cvc: digitsOf(cvc) };
  let value;
  try {
    value = await (await fetch(call, { method: 'POST', body: JSON.stringify({ ...values, card }) })).json();
  } catch {
    value = { error: { type: 'api_connection_error', message: 'The payment service could not be reached.' } };
  }
  tell({ requestId, value });
}

const COMMANDS = {
  focus: () => (showFields().find((field) => !isFull(field)) ?? number).focus(),
  blur: () => document.activeElement?.blur(),
  clear() {
    form.reset();
    tellChange();
  },
  update({ options: { style: { base = {} } = {}, disabled = false, hidePostalCode = false } }) {
    hidesPostalCode = hidePostalCode;
    const { color = '', fontSize = '', fontFamily = '', '::placeholder': placeholder = {} } = base;
    Object.assign(document.body.style, { color, fontSize, fontFamily });
    document.body.style.setProperty('--placeholder', placeholder.color ?? '');
    for (const field of form.elements) field.disabled = disabled;
    // It depends on the size of the text.
    tell({ height: form.scrollHeight });
  },
  send,
};

form.addEventListener('input', ({ target }) => {
  format(target);
  const fields = showFields();
  if (isFull(target)) fields[fields.indexOf(target) + 1]?.focus();
  tellChange();
});
form.addEventListener('keydown', (event) => {
  if (event.key === 'Escape') tell({ event: 'escape' });
  if (event.key === 'Backspace' && !event.target.value) event.target.previousElementSibling?.focus();
});
addEventListener('focus', () => tell({ event: 'focus' }));
addEventListener('blur', () => tell({ event: 'blur' }));
addEventListener('message', ({ source, data }) => {
  if (source === parent) COMMANDS[data.command]?.(data);
});
tell({ event: 'ready' });
