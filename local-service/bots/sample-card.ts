/**
 * Builds a constant tree of blocks for one card. Small helpers turn plain strings into cells,
 * table rows and framed boxes, and the exported object arranges their results in its single state.
 * The sampler bot turns that object into text with `JSON.stringify`, so it may hold only values
 * that JSON can carry.
 */
const cell = (value: string) => ({ text: value, text_style: "text_s" });
/**
 * Takes any number of cells, but the table below declares three columns, so each of its rows
 * passes three strings.
 */
const row = (...cells: string[]) => ({ type: "row_element", cells: cells.map(cell), bottom_padding: "xs" });
/**
 * Gallery and tabs share this box: a change of frame or width shows in both.
 */
const note = (title: string, body: string) => ({
  type: "div-container-block",
  children: [{ type: "div-universal-block", title, title_style: "title_s", text: body }],
  frame: { style: "border", color: "#d7e0e0" },
  width: { type: "numeric", value: 160 },
});

/** A card with a title, a table, a gallery, tabs and a button. */
export const sampleCard = {
  states: [
    {
      id: 1,
      blocks: [
        { type: "div-title-block", text: "Deliveries today" },
        {
          type: "div-table-block",
          columns: [{ weight: 1 }, { weight: 2 }, { weight: 1 }],
          rows: [
            row("06:00", "Shelves 1 to 36", "Gate B"),
            row("09:30", "Lamps", "Gate A"),
            row("14:00", "Glass", "Lift"),
          ],
        },
        { type: "div-separator-block", has_delimiter: 1, delimiter_color: "#d7e0e0" },
        {
          type: "div-gallery-block",
          items: [note("Van 1", "Kofi, AW 417"), note("Van 2", "Jonas, AW 512"), note("Lift", "07:00 to 10:30")],
        },
        {
          type: "div-tabs-block",
          items: [
            { title: { text: "Today" }, content: note("Today", "Three deliveries") },
            { title: { text: "Tomorrow" }, content: note("Tomorrow", "None") },
          ],
        },
        {
          type: "div-buttons-block",
          items: [{ text: "All deliveries", action: { url: "https://messenger.test/plans/deliveries" } }],
        },
      ],
    },
  ],
};
