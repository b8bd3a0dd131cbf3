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
};
