/*
 * Passes the project's build on as this module's default export.
 */
import { build } from "../scripts/launch.mjs";

export default build;
