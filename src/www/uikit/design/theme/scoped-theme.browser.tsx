/*
 * Checks in a mounted page which classes a scope nested in a dark one puts on its content.
 */
import { expect, test } from "vitest";
import { mount } from "#www/uikit/testing/mount.ts";
import { ScopedTheme, type ScopedThemeProps } from "./scoped-theme.tsx";

const dark = "Pav-Theme Pav-Theme_theme_dark";
const brand = "Pav-Brand Pav-Brand_brand_halvora";

// The entries are a title, the properties of the inner scope and the classes expected on the
// paragraph.
test.each<[string, ScopedThemeProps, string]>([
  ["the same theme again adds nothing", { theme: "dark" }, "panel"],
  ["unless it is forced", { theme: "dark", force: true }, `${dark} panel`],
  ["another brand sets the theme before it", { theme: "dark", brand: "halvora" }, `${dark} ${brand} panel`],
  ["another theme takes its place", { theme: "light" }, "Pav-Theme Pav-Theme_theme_light panel"],
])("inside a dark scope %s", (_name, props, expected) => {
  // The outer scope has a wrapper to carry its class. The inner one has none, so its classes go
  // onto the paragraph, before panel.
  const { host } = mount(
    <ScopedTheme theme="dark" wrapper>
      <ScopedTheme {...props}>
        <p className="panel">Text</p>
      </ScopedTheme>
    </ScopedTheme>,
  );
  expect(host.firstElementChild?.className).toBe(dark);
  expect(host.querySelector("p")?.className).toBe(expected);
});
