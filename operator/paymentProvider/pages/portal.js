const query = new URLSearchParams(location.search);
const isHebrew = query.get('language') === 'he';
const [heading, alert, list, form, back] = ['h1', 'p', 'section', 'form', 'a'].map((name) =>
  document.querySelector(name),
);
const { number, expiry } = form.elements;

document.documentElement.lang = isHebrew ? 'he' : 'en';
document.documentElement.dir = isHebrew ? 'rtl' : 'ltr';
heading.textContent = isHebrew ? 'הכרטיס שמשלם' : 'The card that pays';
number.placeholder = isHebrew ? 'כרטיס חדש' : 'A new card';
form.querySelector('button').textContent = isHebrew ? 'הוספה' : 'Add';
back.textContent = isHebrew ? 'חזרה' : 'Back to where you were';
back.href = query.get('returnUrl');

async function show(card) {
  const body = JSON.stringify({ session: query.get('session'), card });
  const { cards, message = '' } = await (await fetch('portal/cards', { method: 'POST', body })).json();
  alert.textContent = message;
  list.textContent = '';
  list.append(
    ...cards.map(({ id, digits, isUsed }) => {
      const button = document.createElement('button');
      const digitsText = document.createElement('bdi');
      digitsText.textContent = `•••• ${digits}`;
      button.append(digitsText, isUsed ? ' ✓' : '');
      button.ariaPressed = `${isUsed}`;
      button.addEventListener('click', () => show(id));
      return button;
    }),
  );
}

form.addEventListener('submit', (event) => {
  event.preventDefault();
  show({ number: number.value.replace(/\D/g, ''), expiry: expiry.value.replace(/\D/g, '') });
});
show();
