/*
 * Renders the whole component page in a browser and expects axe to find no accessibility
 * violations in it.
 */
import axe from "axe-core";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { ComponentPage } from "./component-page.tsx";

test("every component in every state can be used with assistive technology", async () => {
  await page.viewport(1600, 900);
  const { host } = mount(<ComponentPage />);
  await settle(30);
  const { violations } = await axe.run(host);
  // One line per offending node, with its rule id and shortened markup, so a failed comparison
  // with [] names the culprits.
  const found = violations.flatMap(({ id, nodes }) => nodes.map(node => `${id}: ${node.html.slice(0, 200)}`));
  expect(found).toEqual([]);
});
