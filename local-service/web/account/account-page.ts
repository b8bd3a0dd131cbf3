/*
 * Builds the HTML of the sign-in pages as strings, with fonts, style and logo inside, so that
 * apart from the pictures of people a page needs no further request. Both kinds of page go through
 * `page`, which puts its title and body in as they are; text is therefore escaped before it gets
 * there.
 */
import cyrillicFont from "@fontsource-variable/commissioner/files/commissioner-cyrillic-wght-normal.woff2?inline";
import latinFont from "@fontsource-variable/commissioner/files/commissioner-latin-wght-normal.woff2?inline";
import type { Person } from "#service/model/person.ts";
import { avatarPath } from "#service/web/avatars.ts";
import style from "./account-page.css?raw";

/**
 * The second face applies only to the characters in its range; the rest of the text uses the
 * first.
 */
const fonts = `
@font-face { font-family: "Commissioner"; font-weight: 100 900; font-display: block; src: url("${latinFont}"); }
@font-face {
  font-family: "Commissioner"; font-weight: 100 900; font-display: block; src: url("${cyrillicFont}");
  unicode-range: U+0301, U+0400-045F, U+0490-0491, U+04B0-04B1, U+2116;
}`;

const logo = `
<svg class="sign-in__logo" viewBox="0 0 96 64" aria-hidden="true">
  <path d="M0 0h38a16 16 0 0 1 0 32H0z"/><path class="sign-in__logo-own" d="M96 32H58a16 16 0 0 0 0 32h38z"/>
</svg>`;

const page = (title: string, body: string) => `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>${fonts}${style}</style>
</head>
<body><main class="sign-in">${logo}<h1 class="sign-in__title">${title}</h1>${body}</main></body>
</html>`;

/**
 * Turns `<` into `&#60;`. A single pass keeps the new `&` from being escaped again. Single quotes
 * are left alone, so attributes have to stand in double quotes.
 */
const escapeHtml = (text: string) => text.replace(/[&<>"]/g, sign => `&#${sign.charCodeAt(0)};`);

/** The first page of a new user: nobody has an account yet, so everybody picks a seeded person. */
export function accountPage(people: readonly Person[], returnPath: string): string {
  // Each row is a submit button: pressing it sends that person's guid together with the hidden
  // `retpath`, without any script.
  const rows = people.map(
    person => `
<li><button class="person" name="guid" value="${person.guid}">
  <img class="person__picture" src="${avatarPath(person)}" alt="" width="40" height="40">
  <span class="person__name"><bdi>${escapeHtml(person.displayName)}</bdi></span>
  <span class="person__position">${escapeHtml(person.position ?? "")}</span>
</button></li>`,
  );
  return page(
    "Sign in",
    `<p class="sign-in__lead">Choose who you are. Open a second window as somebody else, and write to yourself.</p>
<form method="post" action="/auth">
  <input type="hidden" name="retpath" value="${escapeHtml(returnPath)}">
  <ul class="sign-in__people">${rows.join("")}</ul>
</form>
<p class="sign-in__note">These people and their chats live on this computer only.</p>`,
  );
}

/**
 * Takes plain text, not markup: `R&D` arrives in the page as `R&#38;D`.
 */
export const messagePage = (title: string, text: string) =>
  page(escapeHtml(title), `<p class="sign-in__lead">${escapeHtml(text)}</p>`);
