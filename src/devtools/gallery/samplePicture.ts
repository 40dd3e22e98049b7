/** A landscape with the sun at its left. `label` is written on it. */
export function samplePicture(label = ''): string {
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="320" height="180" viewBox="0 0 160 90">
    <path fill="#3b78b5" d="M0 0h160v90H0z"/><circle fill="#fcb52a" cx="60" cy="28" r="12"/>
    <path fill="#1f4a38" d="M0 90V70l50-22 30 16 34-26 46 36v16z"/>
    <text x="80" y="82" fill="#fff" font-size="9" font-family="sans-serif" text-anchor="middle">${label}</text></svg>`;
  return `data:image/svg+xml;base64,${btoa(drawing)}`;
}
