import type { SomeTexts } from '../../textKeys';

export const texts: SomeTexts = {};
