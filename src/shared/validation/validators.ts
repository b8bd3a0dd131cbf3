import { type Shape, ShapeValidator } from "./shape-validator.ts";
import { ValueValidator } from "./value-validator.ts";

/** `validators.create({ name: validators.is.string.optional })`: each `is` begins a chain of its own. */
export const validators = {
  get is(): ValueValidator {
    return new ValueValidator();
  },
  create: (shape: Shape): ShapeValidator => new ShapeValidator(shape),
};
