const mostItems = 10;

/** Pictures in each row, by how many there are. */
const rowSizes: readonly (readonly number[])[] = [
  [],
  [1],
  [2],
  [1, 2],
  [2, 2],
  [2, 3],
  [3, 3],
  [2, 2, 3],
  [2, 3, 3],
  [3, 3, 3],
  [2, 2, 3, 3],
];

/** The items as they stand in the grid; it has no place for more than ten. */
export function toGalleryRows<Item>(items: readonly Item[]): (readonly Item[])[] {
  let start = 0;
  return (rowSizes[Math.min(items.length, mostItems)] ?? []).map(size => {
    const row = items.slice(start, start + size);
    start += size;
    return row;
  });
}
