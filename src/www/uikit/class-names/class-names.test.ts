/*
 * Pins down the class texts made by the two naming schemes, the kit's blocks and the design
 * system's cn, together with the joining of mixed parts. Expected values are whole strings, so the
 * order of names is tested too.
 */
import { expect, test } from "vitest";
import { uiBlock } from "./blocks.ts";
import { joinClassNames } from "./join-class-names.ts";
import { cn } from "./make-class-name-builder.ts";

test("kit blocks name elements, modifiers and mixes", () => {
  const spinner = uiBlock("spinner");
  expect(`${spinner({ visible: true, size: "m", customColor: false })}`).toBe(
    "ui-spinner ui-spinner_visible ui-spinner_size_m",
  );
  // The undefined mix is skipped, and the block passed as a mix converts to its bare name through
  // its own toString.
  expect(`${spinner("arc", { long: true }).mix(undefined, spinner, "own")}`).toBe(
    "ui-spinner__arc ui-spinner__arc_long ui-spinner own",
  );
  // toBe compares identity: equal texts must be one object, or views that compare properties would
  // render again.
  expect(spinner({ size: "m" })).toBe(spinner({ size: "m" }));
});

// The rows cover an empty element name, which means the block itself, a list as modifier value,
// and duplicates and double spaces in a mix. `hidden: 0` yields no class here, whereas uiBlock
// keeps zero.
test.each([
  [cn("Textarea")("Handle", { size: "md", resize: false }), "Pav-Textarea-Handle Pav-Textarea-Handle_size_md"],
  [cn("UserPic")("", { withTooltip: true }, "extra"), "Pav-UserPic Pav-UserPic_withTooltip extra"],
  [cn("Tag")({ tone: ["a", "b"], level: 2, hidden: 0 }), "Pav-Tag Pav-Tag_tone_a Pav-Tag_tone_b Pav-Tag_level_2"],
  [cn("Tag")({}, "Pav-Tag  extra"), "Pav-Tag extra"],
  [cn("Tag")("Icon", ["a", uiBlock("icon")({ padded: true })]), "Pav-Tag-Icon a ui-icon ui-icon_padded"],
  [joinClassNames("a b", ["b", null, "c", 3], { d: true, e: false }, "a", 5), "a b c d"],
])("design names: %s", (text, expected) => expect(text).toBe(expected));

test("a third argument where two are allowed is refused", () => {
  // The cast is needed because the typed signatures of EntityNames don't admit these calls; the
  // checks at run time are what is tested.
  const tag = cn("Tag") as (...parts: unknown[]) => string;
  expect(() => tag({}, "a", "b")).toThrow("block form accepts at most two arguments");
  expect(() => tag("Icon", "a", "b")).toThrow("a third argument is not allowed");
});
