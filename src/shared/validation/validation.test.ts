import { expect, test } from "vitest";
import { validators } from "./validators.ts";

const { create } = validators;

test("a chain accepts any of its kinds", () => {
  const cases: [boolean, boolean][] = [
    [validators.is.string.validate(undefined), false],
    [validators.is.string.optional.validate(undefined), true],
    [validators.is.string.validate(null), false],
    [validators.is.string.nullable.validate(null), true],
    [validators.is.values("0", "1").validate(0), false],
    [validators.is.ISO6391Lang.validate("EN"), false],
    [validators.is.ISO6391LangArray.validate("en,ru"), true],
    [validators.is.ISO6391LangArray.validate("en, ru"), false],
    [validators.is.number.validate(Number.NaN), false],
    [validators.is.numberAsString.validate("300000"), true],
    [validators.is.numberAsString.validate("3s"), false],
    [validators.is.arrayOfShapes(create({ a: validators.is.string })).validate([]), true],
    [validators.is.arrayOf(value => value === 1).validate({ length: 0 }), false],
    [validators.is.optional.validate("anything"), false],
  ];
  expect(cases.map(([answer]) => answer)).toEqual(cases.map(([, expected]) => expected));
});

test("a shape may lack optional fields only", () => {
  const shape = create({ a: validators.is.string.undefinable, b: validators.is.any.optional });
  expect([{}, { a: undefined }, { a: "x", b: 1, c: 2 }, null, "a"].map(value => shape.validate(value))).toEqual([
    false,
    true,
    true,
    false,
    false,
  ]);
});
