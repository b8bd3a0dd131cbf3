const skipAgreement = { MESSENGER_SKIP_LICENSE_AGREEMENT: "1" };
const composer = page => page.getByRole("textbox", { name: /message/i });

async function write(page, text) {
  await composer(page).click();
  await composer(page).pressSequentially(text);
  await composer(page).press("Enter");
}

const openChat = (page, title) => page.getByRole("link", { name: new RegExp(`^${title}`) }).click();
const message = (page, text) => page.getByRole("article", { name: text }).last();

let anna;
let tomasz;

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
    await openChat(anna.page, "Reading room fit-out");
    await message(anna.page, "who signs for").waitFor();
    await picture(anna.page, "open-chat");
  },

  async "write a message"({ picture }) {
    await write(anna.page, "I sign for it tomorrow at nine.");
    await message(anna.page, "I sign for it tomorrow at nine.").waitFor();
    await picture(anna.page, "written");
  },

  async "a colleague writes, and I answer"({ newClient, picture }) {
    tomasz = newClient("tomasz", skipAgreement);
    tomasz.start();
    await tomasz.signIn(/Tomasz Wolny/);
    await tomasz.mainWindow();
    await openChat(tomasz.page, "Anna Lindqvist");
    await openChat(anna.page, "Tomasz Wolny");
    await write(tomasz.page, "The list is on its way");
    await message(anna.page, "The list is on its way").waitFor();
    await write(anna.page, "Thank you, **Tomasz**!");
    await message(tomasz.page, "Thank you, Tomasz!").waitFor();
    await message(anna.page, "Thank you, Tomasz!").getByRole("img", { name: "Seen" }).waitFor();
    await picture(anna.page, "answered");
    await picture(tomasz.page, "colleague");
  },
};
