/*
 * Checks in a real browser what becomes of message text as HTML: which tags and addresses survive,
 * how quotes are lit up, how code is copied and how HTML turns back into markup. Most tests render
 * a text with formatMessageText, put it into the page and look at the elements that the browser
 * made of it, not at the string.
 */
import { expect, test } from "vitest";
import { codeBlocksToPre } from "./code-blocks-to-pre.ts";
import { formatMessageText } from "./format-message-text.ts";
import { htmlToMarkup } from "./html-to-markup.ts";
import { annaGuid } from "./markup-cases.ts";
import { highlightQuoteInHtml } from "./quote-highlight.ts";
import { sanitizeHtml } from "./sanitize-html.ts";

/**
 * Nothing takes these elements out of the page again, so a test must query the element it got and
 * not the document.
 */
const show = (html: string) => {
  const element = document.createElement("div");
  element.innerHTML = html;
  document.body.append(element);
  return element;
};

test.each([
  "<img src=x onerror=alert(1)><script>alert(1)</script>",
  "[a](javascript:alert(1)) [b](JaVaScRiPt:alert(1)) [c](data:text/html,x) [d](file:///etc/passwd) [e](<java\tscript:alert(1)>)",
  '[a](https://a.example/"onmouseover="alert(1)) https://a.example/"><img/src=x>',
  '```"><img src=x onerror=alert(1)>\n</pre><script>alert(1)</script>\n```',
  `@${annaGuid} \`<svg onload=alert(1)>\` /start"><b`,
  "**<b onclick=alert(1)>** [<img src=x>](https://a.example)",
])("hostile text stays text: %s", text => {
  // The display name is hostile too, because a mention puts it into the HTML in place of the id.
  const mentioned = [{ guid: annaGuid, display_name: '"><img src=x onerror=alert(1)>' }];
  const element = show(formatMessageText(text, { mentioned, isCommandsEnabled: true }));
  const tags = new Set(Array.from(element.querySelectorAll("*"), ({ localName }) => localName));
  // Comparing the leftover tags with an empty list makes a failure name them.
  expect([...tags].filter(tag => !"p b br a code pre div span button".split(" ").includes(tag))).toEqual([]);
  for (const each of element.querySelectorAll("*")) {
    expect(each.getAttributeNames().filter(name => name.startsWith("on"))).toEqual([]);
  }
  // The browser has already parsed the address here, so letter case and odd spellings make no
  // difference. A link without an address would fail as well.
  for (const { protocol } of element.querySelectorAll("a")) expect(protocol).toBe("https:");
});

test("keeps the formatting of interface texts and what the client itself put in", () => {
  // A link is kept when its data-nonce equals this value. The last three expectations show the
  // other cases: no nonce given, an empty one, and a link without the mark all lose the link
  // together with its text.
  const options = { nonce: "n1" };
  expect(sanitizeHtml('a &lt; <b onclick="x()">b</b><br><font color="red" size="2">c</font><img src=x>', options)).toBe(
    'a &lt; <b>b</b><br><font color="red">c</font>',
  );
  const help = '<a data-nonce="n1" href="https://a.example/?a&amp;b" target="_blank">help</a>';
  expect(sanitizeHtml(help, options)).toBe('<a href="https://a.example/?a&amp;b" target="_blank">help</a>');
  // The parser decodes the entity to a tab, which browsers ignore inside a scheme. The address
  // goes, while the link and its text stay.
  expect(sanitizeHtml('<a data-nonce="n1" href="java&#9;script:alert(1)">x</a>', options)).toBe("<a>x</a>");
  expect([sanitizeHtml(help), sanitizeHtml(help, { nonce: "" }), sanitizeHtml("<a href=x>x</a>", options)]).toEqual([
    "",
    "",
    "",
  ]);
});

test("lights up a quote across markup, white space and case", () => {
  const html = formatMessageText("Bring **the crates** to\n\n[the gate](https://a.example)\n```js\ncode\n``` by noon");
  const highlighted = (quote: string) => {
    const quoteHtml = formatMessageText(quote, { disableCodeInteraction: true });
    const element = show(highlightQuoteInHtml(html, quoteHtml));
    return Array.from(element.querySelectorAll(".vesk-text-highlight"), ({ textContent }) => textContent);
  };
  // One quote gives several pieces, because a highlight cannot span elements: the first lies in
  // the bold text, the second behind it, the third in the link of the next paragraph.
  expect(highlighted("THE crates  to the")).toEqual(["the crates", " to", "the"]);
  expect(highlighted("by noon")).toEqual(["by noon"]);
  expect(highlighted("gate\n```js\ncode\n``` by")).toEqual(["gate", "code", " by"]);
  // Here "\n" is a line break, so the quoted code is "ode", found in the middle of "code".
  expect(highlighted("```\node\n```")).toEqual(["ode"]);
  expect(highlighted("no such text")).toEqual([]);
});

test("copied code is plain preformatted text", () => {
  const element = show(`a<br>${formatMessageText("```js\na < b\n```")} ${formatMessageText("`c`")}`);
  codeBlocksToPre(element);
  expect(element.querySelector("pre")?.outerHTML).toBe(
    '<pre data-language="js" style="white-space: pre-wrap; margin: 0px;">a &lt; b</pre>',
  );
  // The line break before the block goes with the conversion, while inline code stays as it was.
  expect(element.querySelector("br")).toBeNull();
  expect(element.querySelector("code")?.textContent).toBe("c");
});

// These texts are in the form that the writer prefers, such as two backticks around code that
// holds one. The second is trimmed because htmlToMarkup trims its result.
test.each([
  "say **so** and __so__, ~~not~~ ++that++",
  "  one\n    two\n\nthree".trim(),
  "**a __b__** `c **d**` `` e`f ``",
  "https://a.example/x me@example.org [a](https://a.example/b\\(1\\)) [**c**](https://c.example)",
  "see\n```js\nif (a) {\n  b();\n}\n```\nand\n```\nc\n```",
])("what was rendered can be written again: %s", text => {
  const element = show(formatMessageText(text));
  // The header holds the language and the label of the copy button, which would otherwise come
  // back as message text.
  for (const header of element.querySelectorAll("[data-not-highlightable]")) header.remove();
  expect(htmlToMarkup(element.innerHTML)).toBe(text);
});

// HTML from elsewhere: spaces move outside the markers, and a lone space gets none. Lists have no
// writer, so "b" and "c" end up on one line.
test.each([
  ["a<b> b </b>c<i> </i>d", "a **b** c d"],
  ['<a href="https://a.example/">a.example</a>', "a.example"],
  ['<a href="https://a.example" title="A">a.example</a>', '[a.example](https://a.example "A")'],
  ["<p>a</p><!-- x --><ul><li>b</li></ul><p>c</p>", "a\nbc"],
])("reads %s", (html, markup) => expect(htmlToMarkup(html)).toBe(markup));
