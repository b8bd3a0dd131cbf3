import { ValueValidator } from "#shared/validation/value-validator.ts";
