/** What pages load for the tags of the operator. It sends on each entry of their `dataLayer`, also the earlier ones. */
export function tagScript(collectorUrl: string): string {
  return `(() => {
  const send = (entry) => {
    fetch(${JSON.stringify(collectorUrl)}, { method: 'POST', body: JSON.stringify(entry), keepalive: true });
  };
  const layer = (window.dataLayer = window.dataLayer || []);
  for (const entry of layer) send(entry);
  layer.push = (...entries) => {
    for (const entry of entries) send(entry);
    return Array.prototype.push.apply(layer, entries);
  };
})();
`;
}
