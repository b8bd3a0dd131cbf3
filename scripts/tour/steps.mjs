/** What a person does on the main road, in order. Each step has the steps before it behind it. */
export const steps = {
  async "sign in"({ clientOf, picture }) {
    const { page } = await clientOf("Anna");
    await page.waitForTimeout(1500);
    await picture(page, "signed-in");
  },
};
