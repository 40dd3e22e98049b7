import { DEMO_ACCOUNTS } from '../operator/accounts';
import { test } from './journey';
import { Monkey } from './monkey';

test.use({ collectsReports: true });

const SEEDS = { demo: 2100, noa: 2209 };

for (const name of ['demo', 'noa'] as const) {
  const account = DEMO_ACCOUNTS[name];
  test(`whatever is pressed, there is one focus in sight (${account.language})`, {
    tag: ['@desktop', '@long'],
  }, async ({ viewer, page, operator }) => {
    await viewer.arriveAtHome(account);
    await new Monkey(page, operator, SEEDS[name]).play(30);
  });
}
