import { dotSeparator } from '../../../ui/foundation/text/dotSeparator';
import { splitInfo } from './mediaInfo';

/** Of facts that may need several lines: each begins with a fact, and not with its dot. */
export const breakAfterDots = (info: string): string => splitInfo(info).join(`\u00a0${dotSeparator} `);
