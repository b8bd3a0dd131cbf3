import { createRoot } from "react-dom/client";
import { update } from "#shared/i18n/i18n.ts";
import "#www/uikit/styles/uikit.css";
import { ComponentPage } from "./component-page.tsx";

const { default: texts } = await import("#www/catalogues/texts/en.json");
update("en", texts);
const root = document.getElementById("root");
if (root) createRoot(root).render(<ComponentPage />);
