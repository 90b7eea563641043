/** The data service returns no more rows than this at once. */
const pageSize = 1000

/**
 * Reads all rows, page by page. They need an unambiguous order, or some may be missed and others read twice. If the
 * first page comes with the total count, the other pages are read side by side.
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

/**
 * Reads all rows, page by page, each from where the last row of the page before stands in the order. Counted from the
 * start, every page of a long list would take longer than the one before.
 */
export async function readOnward<Row>(
  readPage: (limit: number, last: Row | undefined) => PromiseLike<{ data: Row[] }>,
): Promise<Row[]> {
  const rows: Row[] = []
  let page: Row[]
  do {
    page = (await readPage(pageSize, rows.at(-1))).data
    rows.push(...page)
  } while (page.length === pageSize)
  return rows
}

/** For the `select` of a page. Counting is slow, so it is only done with the first one. */
export const countOnce = (from: number) => ({ count: from === 0 ? ('exact' as const) : undefined })

/** The address of a request has room for about this many ids. */
const idsPerRequest = 100

export const inBatches = <Id>(ids: Id[]): Id[][] =>
  Array.from({ length: Math.ceil(ids.length / idsPerRequest) }, (_, batch) =>
    ids.slice(batch * idsPerRequest, (batch + 1) * idsPerRequest),
  )
