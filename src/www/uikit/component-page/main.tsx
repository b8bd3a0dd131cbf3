/*
 * Starts the component page on its own, with the English texts loaded first.
 */
import { catalogueModules } from "virtual:catalogues";
import { createRoot } from "react-dom/client";
import { update } from "#shared/i18n/i18n.ts";
import "#www/uikit/styles/uikit.css";
import { ComponentPage } from "./component-page.tsx";

const english = await catalogueModules.en?.();
// Must come before the render, so that the components find their texts on the first pass.
if (english) update("en", english.default);
const root = document.getElementById("root");
if (root) createRoot(root).render(<ComponentPage />);
