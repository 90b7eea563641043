/** The most rows that the data service gives at once. */
const pageSize = 1000

/**
 * Reads everything that there is, page by page. All pages need the same order, down to the last column. A first page
 * that comes with the count of all rows lets the others be read side by side.
 */
export async function readAllPages<Row>(
  readPage: (from: number, to: number) => PromiseLike<{ data: Row[]; count: number | null }>,
): Promise<Row[]> {
  const readFrom = async (start: number) => readPage(start, start + pageSize - 1)
  const { data, count } = await readFrom(0)
  if (count !== null) {
    const starts = Array.from({ length: Math.ceil(count / pageSize) - 1 }, (_, page) => (page + 1) * pageSize)
    const others = await Promise.all(starts.map(readFrom))
    return [data, ...others.map(page => page.data)].flat()
  }
  const rows = [...data]
  let page = data
  while (page.length === pageSize) {
    page = (await readFrom(rows.length)).data
    rows.push(...page)
  }
  return rows
}

/** As many ids as fit into an address. */
const idsPerRequest = 100

export const inBatches = <Id>(ids: Id[]): Id[][] =>
  Array.from({ length: Math.ceil(ids.length / idsPerRequest) }, (_, batch) =>
    ids.slice(batch * idsPerRequest, (batch + 1) * idsPerRequest),
  )
