import { type Validator, ValueValidator } from "./value-validator.ts";

export type Shape = Readonly<Record<string, ValueValidator>>;

/** Tests the fields that the shape names and ignores all others. */
export class ShapeValidator implements Validator {
  constructor(readonly shape: Shape) {}

  static is(): ValueValidator {
    return new ValueValidator();
  }

  validate(value: unknown): boolean {
    if (typeof value !== "object" || value === null) return false;
    return Object.entries(this.shape).every(([field, validator]) =>
      field in value ? validator.validate((value as Record<string, unknown>)[field]) : validator.isOptional,
    );
  }
}
