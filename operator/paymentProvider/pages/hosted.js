const form = document.querySelector('form');
const { number, expiry } = form.elements;
const [confirm, cancel] = form.querySelectorAll('button');
const query = new URLSearchParams(location.search);
const isHebrew = query.get('language') === 'he';

document.documentElement.lang = isHebrew ? 'he' : 'en';
document.documentElement.dir = isHebrew ? 'rtl' : 'ltr';
number.placeholder = isHebrew ? 'מספר הכרטיס' : 'Card number';
const price = query.get('price');
confirm.textContent = price ? `${isHebrew ? 'תשלום' : 'Pay'} ${price}` : isHebrew ? 'אישור' : 'Confirm';
cancel.textContent = isHebrew ? 'ביטול' : 'Cancel';

async function leave(card) {
  const body = JSON.stringify({ session: query.get('session'), card });
  const { url, message } = await (await fetch('hosted/leave', { method: 'POST', body })).json();
  if (url) location.href = url;
  else form.querySelector('p').textContent = message;
}

form.addEventListener('submit', (event) => {
  event.preventDefault();
  leave({ number: number.value.replace(/\D/g, ''), expiry: expiry.value.replace(/\D/g, '') });
});
cancel.addEventListener('click', () => leave());
number.focus();
