import { renderSVG } from 'uqr';
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { Reply } from '../reply';
import { jsonReply, orNotFound } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { jsonBodyOf } from '../server/request';
import type { Charge } from './Charge';

/** Stands in for every logo. */
const LOGO =
  '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="26"><rect width="40" height="26" rx="4" fill="#679"/></svg>';

const STATUS = 'services/PaymentInitiation/v1/status';

/** What @adyen/adyen-web asks of its provider while a form is open. Nothing for what a page in `pages/` answers. */
export function answerAdyen(
  path: string,
  request: OperatorRequest,
  findCharge: (secret: unknown) => Charge | undefined,
): Reply | undefined {
  if (path === STATUS) return jsonReply(statusJson(orNotFound(findCharge(jsonBodyOf(request).paymentData), 'charge')));
  // A frame that would take the browser's fingerprint.
  if (path.endsWith('.html')) return { status: HttpStatus.Ok };
  if (path.endsWith('.svg')) return pictureReply(LOGO);
  if (path.endsWith('barcode.png')) return pictureReply(renderSVG(request.query.get('data') ?? ''));
  if (path.includes('datasets/countries')) return jsonReply([{ id: 'BR', name: 'Brazil' }]);
  if (path.includes('datasets/states')) return jsonReply([{ id: 'RJ', name: 'Rio de Janeiro' }]);
  if (path.startsWith('v3/analytics')) return jsonReply({ checkoutAttemptId: 'corandel' });
  return path.startsWith('v3/bin') ? jsonReply({}) : undefined;
}

function statusJson({ id, settlement, isOpen, isRefused }: Charge): object {
  if (isOpen && !isRefused) return { type: 'pending', resultCode: 'pending' };
  return { type: 'complete', resultCode: settlement ? 'authorised' : 'refused', payload: id };
}

function pictureReply(body: string): Reply {
  return { status: HttpStatus.Ok, headers: { [RequestHeadersKeys.ContentType]: 'image/svg+xml' }, body };
}
