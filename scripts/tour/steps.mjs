let anna;

/** What a person does on the main road, in order. Each step has the steps before it behind it. */
export const steps = {
  async "accept the agreement"({ newClient }) {
    anna = newClient("anna");
    anna.start();
    await anna.agree();
  },

  async "sign in"({ picture }) {
    await picture(await anna.signInPage(), "sign-in");
    await anna.signIn(/Anna Lindqvist/);
    await anna.mainWindow();
  },

  async "see the chats"({ picture }) {
    await anna.page.getByText("Reading room fit-out").first().waitFor();
    await picture(anna.page, "chats");
  },

  async "open a chat and read"({ picture }) {
    await anna.page.getByText("Reading room fit-out").first().click();
    await anna.page.getByText("who signs for").last().waitFor();
    await picture(anna.page, "open-chat");
  },

  async "write a message"({ picture }) {
    const field = anna.page.getByRole("textbox", { name: /message/i });
    await field.click();
    await field.pressSequentially("I sign for it tomorrow at nine.");
    await field.press("Enter");
    await anna.page.getByText("I sign for it tomorrow at nine.").last().waitFor();
    await picture(anna.page, "written");
  },
};
