/** What people do in a window, told by the names that a screen reader would say. */
export const composer = page => page.getByRole("textbox", { name: "Message" });
export const openChat = (page, title) => page.getByRole("link", { name: new RegExp(`^${title}`) }).click();
export const message = (page, text) => page.getByRole("article", { name: text }).last();

export async function write(page, text) {
  await composer(page).click();
  await composer(page).pressSequentially(text);
  await composer(page).press("Enter");
}

export async function chooseInMenu(page, text, item) {
  await message(page, text).click({ button: "right" });
  await page.getByRole("menuitem", { name: item, exact: true }).click();
}
