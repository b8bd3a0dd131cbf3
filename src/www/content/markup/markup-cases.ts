/** One text in all its forms: as it is stored, shown and told in plain words. Every reader and writer of markup keeps to them. */
export interface MarkupCase {
  markup: string;
  /**
   * Compared as an exact string, so the order of attributes counts too.
   */
  html: string;
  plain: string;
}

/**
 * The cases expect the name "Anna <3" for this id, so whoever runs them has to supply it. Its "<"
 * shows that names are escaped in HTML and left alone in plain text.
 */
export const annaGuid = "5c9f7a51-0f2e-4a53-9a55-0b7d1f1c0a01";

const link = (href: string, text: string, className = "link") =>
  `<a href="${href}" target="_blank" rel="noopener noreferrer" class="${className}">${text}</a>`;
/**
 * Links written with brackets carry a second class, which tells them from addresses found in
 * running text.
 */
const written = (href: string, text: string) => link(href, text, "link link_md");
/**
 * `content` goes in as it stands, so a case has to pass it already escaped. The label "Copy" is
 * part of the expected HTML.
 */
const code = (language: string, content: string) =>
  `<div class="vesk-code"><div class="vesk-code__header" data-copy-next-node-content data-not-highlightable>` +
  `<span class="vesk-code__language">${language}</span><button type="button" tabindex="-1" class="vesk-code__copy">Copy</button></div>` +
  `<pre class="vesk-code__text" data-language="${language}">${content}</pre></div>`;

/**
 * Several cases fix a boundary. Single markers stay text, and of three the odd one stays outside:
 * "***a***" is a star, a bold "a" and a star. Markers inside a word such as "my__snake__case" do
 * nothing, and neither does a fence that is never closed. Line breaks at the start give empty
 * paragraphs, while one at the end is dropped. An unknown mention stays as typed, and the full
 * stop behind an address is not part of it. The keycap gains its selector in HTML and plain text
 * alike, but "©" and "1" stay text.
 */
export const markupCases: readonly MarkupCase[] = [
  { markup: "**a** __b__ ~~c~~ ++d++", html: "<p><b>a</b> <i>b</i> <s>c</s> <ins>d</ins></p>", plain: "a b c d" },
  { markup: "*a* _b_ 2 * 3", html: "<p>*a* _b_ 2 * 3</p>", plain: "*a* _b_ 2 * 3" },
  { markup: "***a*** ~~~b~~~", html: "<p>*<b>a</b>* ~<s>b</s>~</p>", plain: "*a* ~b~" },
  {
    markup: "say**(so)** my__snake__case",
    html: "<p>say<b>(so)</b> my__snake__case</p>",
    plain: "say(so) my__snake__case",
  },
  {
    markup: "`a < b` and **`c`**",
    html: '<p><code class="vesk-code vesk-code_inline">a &lt; b</code> and <b><code class="vesk-code vesk-code_inline">c</code></b></p>',
    plain: "a < b and c",
  },
  { markup: "one\n  two\n", html: "<p>one<br>  two</p>", plain: "one\n  two" },
  { markup: "one\n\n\ntwo", html: "<p>one<br><br><br>two</p>", plain: "one\n\n\ntwo" },
  { markup: "\n\ntwo", html: "<p></p><p></p><p>two</p>", plain: "\n\ntwo" },
  { markup: "```js\nlet a = 1;\na;\n```", html: code("js", "let a = 1;\na;"), plain: "let a = 1;\na;" },
  { markup: "see ```a``` now", html: `<p>see </p>${code("", "a")}<p> now</p>`, plain: "see \na\n now" },
  { markup: "```let a;\nlet b;```", html: code("", "let a;\nlet b;"), plain: "let a;\nlet b;" },
  { markup: "``` is three", html: "<p>``` is three</p>", plain: "``` is three" },
  {
    markup: `hi @${annaGuid}, **@${annaGuid}**`,
    html: `<p>hi <span role="link" tabindex="-1" class="vesk-mention" data-guid="${annaGuid}">Anna &lt;3</span>, <b><span role="link" tabindex="-1" class="vesk-mention" data-guid="${annaGuid}">Anna &lt;3</span></b></p>`,
    plain: "hi Anna <3, Anna <3",
  },
  {
    markup: "@nobody me@example.org",
    html: `<p>@nobody ${link("mailto:me@example.org", "me@example.org")}</p>`,
    plain: "@nobody me@example.org",
  },
  {
    markup: "example.com/a__b__c, https://build_server:80/x.",
    html: `<p>${link("https://example.com/a__b__c", "example.com/a__b__c")}, ${link("https://build_server:80/x", "https://build_server:80/x")}.</p>`,
    plain: "example.com/a__b__c, https://build_server:80/x.",
  },
  {
    markup: '[**plan**](https://example.com/a\\(1\\) "title")',
    html: `<p>${written("https://example.com/a(1)", "<b>plan</b>")}</p>`,
    plain: "plan",
  },
  {
    markup: "👍🏽👨‍👩‍👧 1⃣ 🇩🇪🇫🇷 © 1",
    html: '<p><span class="emoji">👍🏽</span><span class="emoji">👨‍👩‍👧</span> <span class="emoji">1️⃣</span> <span class="emoji">🇩🇪</span><span class="emoji">🇫🇷</span> © 1</p>',
    plain: "👍🏽👨‍👩‍👧 1️⃣ 🇩🇪🇫🇷 © 1",
  },
];
