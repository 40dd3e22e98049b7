/** The alias type of a filter whose value is a node of the on-demand catalogue. */
export const defaultAlias = 'VodBackOfficeId';

/** The editor stores a node as a record of one member, whose name varies: `{"id":"42"}` gives "42". */
export function findNodeId(data: string): string | undefined {
  return data.split('"')[3] || undefined;
}
