/*
 * Joins a search field to a list of people, whose rows the caller draws. The field's text goes
 * through usePeopleSearch, and the result is placed below the fixed people.
 */
import { type ReactNode, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { ArrowList } from "#www/dialogs/arrow-list.tsx";
import { LegacyEmptyList } from "#www/shell/components/lists/legacy-empty-list.tsx";
import { SearchInput } from "#www/shell/components/search-input/search-input.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { usePeopleSearch } from "./use-people-search.ts";
import "./people-list.css";

const block = appBlock("people-list");
const none: readonly string[] = [];

interface PeopleListProps {
  label: string;
  /** Who stays in sight while others are looked for. */
  first?: readonly UserRecord[];
  /** Who is left out. */
  without?: readonly string[] | undefined;
  /**
   * Its results are put straight into an array, so each returned element needs a key of its own.
   */
  renderPerson: (user: UserRecord) => ReactNode;
}

/** A field to look for people, and below it who was found. */
export function PeopleList({ label, first = [], without = none, renderPerson }: PeopleListProps) {
  const [term, setTerm] = useState("");
  const { people, status, isSearching } = usePeopleSearch(term);
  // Nobody appears twice: with a in first, c in without and a, b, c found, others is just b and
  // the rows are a, b. The empty notice looks at others alone, so it can stand below the fixed
  // people.
  const others = people.filter(({ guid }) => !without.includes(guid) && !first.some(user => user.guid === guid));
  return (
    <>
      <SearchInput
        className={block("search")}
        placeholder={i18n("chat.search_contacts")}
        showLoader={isSearching}
        onFetch={setTerm}
      />
      <ArrowList className={block("rows")} label={label}>
        {[...first, ...others].map(renderPerson)}
        {others.length === 0 && status !== "pending" && (
          <LegacyEmptyList title={i18n(status === "error" ? "error.request" : "common.search_not_found")} />
        )}
      </ArrowList>
    </>
  );
}
