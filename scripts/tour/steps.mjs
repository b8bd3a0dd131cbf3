/*
 * Plays one long scenario: Anna signs in, reads, writes and searches, Tomasz joins from a second
 * client, and at the end accounts and language change. The runner takes the entries of steps in
 * the order written and stops at the first that throws. Both clients live in module variables that
 * early steps fill, so a step moved ahead of its place finds no client or the wrong screen.
 * Waiting for a named element is both the pause and the check: if it does not come in time, the
 * step fails.
 */
import { readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { until } from "./client.mjs";
import { chooseInMenu, composer, message, openChat, write } from "./page-actions.mjs";
import { isDark, isOnDisk, openSettings, signInAgain } from "./settings-actions.mjs";

/**
 * Goes into Tomasz's environment. His step calls signIn without agree, so with the dialog in the
 * way it would wait in vain.
 */
const skipAgreement = { MESSENGER_SKIP_LICENSE_AGREEMENT: "1" };
/**
 * Has to be a text that occurs nowhere else in Anna's folder, because the log-out step searches
 * every file there for it.
 */
const draft = "Between you and me: the oak is late";
/**
 * Set by "accept the agreement", and tomasz by "a colleague comes and is seen typing". Their page
 * is replaced whenever mainWindow runs, so steps read anna.page afresh and do not keep it.
 */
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
    await anna.page.getByRole("link", { name: /^Reading room fit-out/ }).waitFor();
    await picture(anna.page, "chats");
  },

  async "open a chat at what is new"({ picture }) {
    await openChat(anna.page, "Reading room fit-out");
    await anna.page.getByText("3 new messages").waitFor();
    await message(anna.page, "who signs for").waitFor();
    await picture(anna.page, "open-chat");
  },

  async "scroll back"({ picture }) {
    // Wheel events go to whatever lies under the pointer, so it is first put over the messages.
    // Twenty turns of 600 pixels ask for 12,000 pixels upwards.
    await message(anna.page, "I have the third key").hover();
    for (let turn = 0; turn < 20; turn++) await anna.page.mouse.wheel(0, -600);
    await message(anna.page, "Opening day is the first of the month").waitFor();
    await picture(anna.page, "scrolled-back");
  },

  async "look at a picture, and at the next one of the chat"({ picture }) {
    // The dialog carries the name of the picture it shows, so waiting for another name proves that
    // Next has moved on.
    const viewer = name => anna.page.getByRole("dialog", { name });
    await anna.page.getByRole("button", { name: "Image" }).first().click();
    await viewer("Floor plan").waitFor();
    await anna.page.getByRole("button", { name: "Next" }).click();
    await viewer("Oak, oiled").waitFor();
    await picture(anna.page, "viewer");
    await anna.page.keyboard.press("Escape");
    await viewer("Oak, oiled").waitFor({ state: "detached" });
  },

  async "write with formatting and a mention"({ picture }) {
    await composer(anna.page).click();
    await composer(anna.page).pressSequentially("I sign for it **tomorrow**, ask @Tom");
    await anna.page.getByRole("option", { name: /Tomasz Wolny/ }).waitFor();
    await picture(anna.page, "mention");
    // The first Enter takes the suggested person, the second sends the message.
    await composer(anna.page).press("Enter");
    await composer(anna.page).press("Enter");
    // The text is looked for without asterisks: had the formatting not been applied,
    // "**tomorrow**" would not match.
    await message(anna.page, "I sign for it tomorrow, ask").waitFor();
    await picture(anna.page, "written");
  },

  async "answer in a thread, and find a message of the chat"({ picture }) {
    await chooseInMenu(anna.page, "I sign for it tomorrow", "Reply in thread");
    const thread = anna.page.getByRole("region", { name: "Thread" });
    await write(thread, "Is there a list of the crates?");
    await thread.getByRole("button", { name: "Unfollow thread" }).waitFor();
    await picture(anna.page, "thread");
    await thread.getByRole("button", { name: "Close" }).click();
    // The thread has a Message field of its own. It is closed first, so that the name means the
    // chat's field again; Playwright refuses to act on a name that fits two elements.
    await composer(anna.page).press("Control+f");
    await anna.page.getByRole("searchbox", { name: "Search chat" }).pressSequentially("alarm company");
    const found = anna.page.getByRole("dialog").getByRole("link", { name: /^Jonas Falk/ });
    await found.waitFor();
    await picture(anna.page, "chat-search");
    await found.click();
    await message(anna.page, "Nobody has told the alarm company").waitFor();
  },

  async "find the thread again among one's threads"({ picture }) {
    await anna.page.getByRole("link", { name: /^Threads/ }).click();
    const threads = anna.page.getByRole("navigation", { name: /^Threads/ });
    await threads.getByRole("button", { name: /I sign for it tomorrow/ }).click();
    // Names match by part unless exact is set, so "Thread" alone would also fit a region called
    // "Threads".
    await message(anna.page.getByRole("region", { name: "Thread", exact: true }), "Is there a list").waitFor();
    await picture(anna.page, "threads");
    await anna.page.keyboard.press("Escape");
  },

  async "a colleague comes and is seen typing"({ newClient, picture }) {
    tomasz = newClient("tomasz", skipAgreement);
    tomasz.start();
    await tomasz.signIn(/Tomasz Wolny/);
    await tomasz.mainWindow();
    await openChat(tomasz.page, "Anna Lindqvist");
    await openChat(anna.page, "Tomasz Wolny");
    await composer(tomasz.page).click();
    // Not awaited yet, as Anna has to see the typing while it goes on. Five times 24 characters at
    // 60 ms each give about 7 seconds for the notice to appear and be pictured.
    const typing = composer(tomasz.page).pressSequentially("The list is on its way. ".repeat(5), { delay: 60 });
    await anna.page.getByText("typing").first().waitFor();
    await picture(anna.page, "typing");
    // The next step presses Enter in this field, which would cut the text short if keys were still
    // coming.
    await typing;
  },

  async "the colleague writes, reads my answer and reacts"({ picture }) {
    // Sends the text that the step before left in the field.
    await composer(tomasz.page).press("Enter");
    await message(anna.page, "The list is on its way").waitFor();
    await write(anna.page, "Thank you, **Tomasz**!");
    // A locator is looked up anew at each use, so the same one finds first the Seen mark and later
    // the reaction. It means the last match, so no newer message may contain this text.
    const answer = message(anna.page, "Thank you, Tomasz!");
    await answer.getByRole("img", { name: "Seen" }).waitFor();
    await message(tomasz.page, "Thank you, Tomasz!").click({ button: "right" });
    await tomasz.page.getByRole("button", { name: "👍" }).click();
    await answer.getByRole("img", { name: "👍" }).waitFor();
    await picture(anna.page, "reaction");
    await picture(tomasz.page, "colleague");
  },

  async "reply, edit and delete"({ picture }) {
    await chooseInMenu(anna.page, "The list is on its way", "Reply");
    await write(anna.page, "Which list?");
    await chooseInMenu(anna.page, "Which list?", "Edit");
    // Editing works in the same field, and fill replaces all it holds, where pressSequentially
    // would add to the old text.
    await composer(anna.page).fill("Which of the two lists?");
    await composer(anna.page).press("Enter");
    await message(tomasz.page, "Which of the two lists?").waitFor();
    await picture(anna.page, "reply-edited");
    await chooseInMenu(anna.page, "Which of the two lists?", "Delete");
    await picture(anna.page, "delete");
    // The menu item only opens a question, which is pictured above; this button answers it. The
    // colleague's window then shows whether the message is gone for him too.
    await anna.page.getByRole("button", { name: "Delete", exact: true }).click();
    await message(tomasz.page, "Which of the two lists?").waitFor({ state: "detached" });
  },

  async search({ picture }) {
    const field = anna.page.getByRole("searchbox", { name: "Search" });
    await field.click();
    await field.pressSequentially("plinth");
    await anna.page.getByRole("link", { name: /take off the plinth/ }).waitFor();
    await picture(anna.page, "search");
    await anna.page.getByRole("link", { name: /take off the plinth/ }).click();
    await message(anna.page, "6 cm I can take off the plinth").waitFor();
    await picture(anna.page, "found");
    // The first empties the field, the second leaves it.
    await field.press("Escape");
    await field.press("Escape");
  },

  async "write without a network, and be heard when it is back"({ picture }) {
    await openChat(anna.page, "Tomasz Wolny");
    // Cuts off the pages of Anna's browser context alone. Tomasz stays connected, so the message
    // reaching him at the end shows that it was sent after the network came back.
    await anna.page.context().setOffline(true);
    await anna.page.getByText("Waiting for network").waitFor();
    await write(anna.page, "Written in a tunnel");
    await message(anna.page, "Written in a tunnel").waitFor();
    await picture(anna.page, "offline");
    await anna.page.context().setOffline(false);
    await anna.page.getByText("Waiting for network").waitFor({ state: "detached" });
    await message(tomasz.page, "Written in a tunnel").waitFor();
  },

  async "choose the dark theme"({ picture }) {
    await openSettings(anna.page, "Appearance");
    await anna.page.getByRole("radio", { name: "Dark" }).click();
    // The click may return before the page has its new style, so the colour scheme is asked for
    // repeatedly.
    await until("the dark theme", () => isDark(anna.page));
    await picture(anna.page, "settings");
  },

  async "a restart keeps the theme"({ picture }) {
    // stop waits until the process has closed, and start then uses the same folder, from which the
    // theme must come. The old page is dead until signInAgain sets a new one.
    await anna.stop();
    anna.start();
    await signInAgain(anna, /Anna Lindqvist/);
    await until("the dark theme", () => isDark(anna.page));
    await picture(anna.page, "restarted");
  },

  async "log out, and nothing is left for the next person"({ picture }) {
    await openChat(anna.page, "Tomasz Wolny");
    await composer(anna.page).pressSequentially(draft);
    // Without this wait the check after logging out could pass merely because the draft had never
    // been written.
    await until("the draft on disk", () => isOnDisk(anna.userData, draft));
    await openSettings(anna.page, "Account");
    await anna.page.getByRole("button", { name: "Log out" }).click();
    await anna.signInPage();
    // Looked at once, without until: the draft must already be gone when the sign-in page appears.
    if (isOnDisk(anna.userData, draft)) throw new Error("The draft is still on disk");
    await anna.signIn(/Mira Hansen/);
    await anna.mainWindow();
    await anna.page.getByRole("link", { name: /^Anna Lindqvist/ }).waitFor();
    if (await isDark(anna.page)) throw new Error("The theme of the person before is still there");
    await picture(anna.page, "next-person");
  },

  async "start in Russian"({ picture }) {
    // The client is stopped before its settings are edited, so that both do not write the file at
    // once and the next start reads the change. Spreading the old content keeps the other
    // settings.
    await tomasz.stop();
    const settings = join(tomasz.userData, "settings.json");
    writeFileSync(settings, JSON.stringify({ ...JSON.parse(readFileSync(settings, "utf8")), language: "ru" }));
    tomasz.start();
    await signInAgain(tomasz, /Tomasz Wolny/);
    await tomasz.page.getByRole("searchbox", { name: "Поиск" }).waitFor();
    await picture(tomasz.page, "russian");
  },
};
