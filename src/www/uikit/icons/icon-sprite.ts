/**
 * Collects icon drawings as symbols in one hidden SVG at the start of the body, to be referred to
 * by id. addToSprite skips ids that are there already, otherwise it parses the drawing into a
 * symbol and appends it. The sprite and the set of ids are shared by the whole module and must
 * agree: the set describes the sprite now in the page.
 */
const svgNamespace = "http://www.w3.org/2000/svg";
const added = new Set<string>();
let sprite: SVGSVGElement | undefined;

function getSprite(): SVGSVGElement {
  // Covers the first call as well as a sprite that has been removed from the page. The new one
  // starts empty, so the ids must be forgotten too, or their icons would stay blank.
  if (!sprite?.isConnected) {
    sprite = document.createElementNS(svgNamespace, "svg");
    sprite.setAttribute("aria-hidden", "true");
    sprite.style.display = "none";
    document.body.prepend(sprite);
    added.clear();
  }
  return sprite;
}

function makeSymbol(id: string, drawing: string, rotation: number): SVGSymbolElement {
  // Parsed as XML, so the drawing has to be well-formed SVG with a single root.
  const root = new DOMParser().parseFromString(drawing, "image/svg+xml").documentElement;
  const symbol = document.createElementNS(svgNamespace, "symbol");
  symbol.id = id;
  symbol.setAttribute("viewBox", root.getAttribute("viewBox") ?? "0 0 24 24");
  // An outline drawing has fill="none" on its root and is left to inherit its paint from the place
  // of use. Another drawing is filled with the text color, and its stroke is turned off so that an
  // inherited one does not thicken it.
  if (root.getAttribute("fill") !== "none") {
    symbol.setAttribute("fill", "currentColor");
    symbol.setAttribute("stroke", "none");
  }
  const group = document.createElementNS(svgNamespace, "g");
  // Turns about (12, 12), the middle of a 24 by 24 box: at 90 degrees the point (12, 2) at the top
  // moves to (22, 12) at the right. A drawing with another viewBox would turn off center.
  if (rotation) group.setAttribute("transform", `rotate(${rotation} 12 12)`);
  // The spread lists the children before append moves them; root.children is live and shrinks as
  // they leave.
  group.append(...root.children);
  symbol.append(group);
  return symbol;
}

/** Puts a drawing into the page's sprite when the first icon asks for it, so a page holds only what it shows. */
export function addToSprite(id: string, drawing: string, rotation = 0): void {
  // Only the id is compared, so the same drawing with another rotation needs an id of its own, and
  // a second drawing under a known id is ignored.
  if (added.has(id) && sprite?.isConnected) return;
  getSprite().append(makeSymbol(id, drawing, rotation));
  // Must follow getSprite, which may clear the set; noted earlier, the id would be lost again and
  // the symbol added twice.
  added.add(id);
}
