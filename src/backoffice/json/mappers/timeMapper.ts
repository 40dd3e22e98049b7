import { dateOf, textOf } from '../../../core/lenient';
import { SharedValues } from '../../core/SharedValues';

const times = new SharedValues<Date | undefined>();

/** For the guide, whose programmes begin and end together: reading a time is the dearest step of mapping them. */
export function timeFromJson(json: unknown): Date | undefined {
  const text = textOf(json);
  return text ? times.get(text, () => dateOf(text)) : undefined;
}
