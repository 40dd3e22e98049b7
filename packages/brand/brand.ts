export const brandName = 'Corandel';
