/*
 * Shows the user's organizations as one group of radio buttons and switches to the one that is
 * picked. The list and the current id are read from the store, and a pick goes out through the
 * bound switchOrganization action with the organization's id. No selection is kept here, so the
 * checked radio follows the current id in the store.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { switchOrganization } from "#www/chats/commands/switch-organization.ts";
import { makeAvatar } from "#www/chats/model/avatar-model.ts";
import type { UserOrganization } from "#www/chats/model/user-record.ts";
import { getCurrentOrgId, getUserOrganizations } from "#www/chats/selectors/chat-organizations.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { SettingsPageSection, SettingsRows } from "#www/settings/controls/settings-page-section.tsx";
import { SettingsRow } from "#www/settings/controls/settings-row.tsx";
import { useBoundAction, useShallowSelector } from "#www/state/store-hooks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";

interface OrganizationItemProps {
  organization: UserOrganization;
  isActive: boolean;
  onChange: (orgId: number) => void;
}

function OrganizationItem({ organization, isActive, onChange }: OrganizationItemProps) {
  const { organization_id: orgId, organization_name: name = "", avatar_id: avatarId, disabled } = organization;
  // The row and its input share this id, so it has to differ for each organization; the numeric id
  // sees to that.
  const controlId = `organization-${orgId}`;
  return (
    <SettingsRow
      label={name}
      disabled={disabled}
      controlId={controlId}
      startSlot={<Avatar {...makeAvatar(avatarId, name, String(orgId))} size="s" view="rounded" withOutline />}
    >
      <input
        id={controlId}
        type="radio"
        name="settings-organization"
        value={orgId}
        checked={isActive}
        disabled={disabled}
        onChange={() => onChange(orgId)}
      />
    </SettingsRow>
  );
}

/** The workspaces of the user, of which one is open. */
export function OrganizationsSection() {
  const organizations = useShallowSelector(getUserOrganizations);
  const currentOrgId = useShallowSelector(getCurrentOrgId);
  const choose = useBoundAction(switchOrganization);
  // An empty list and a list with only the default organization both give false. A single
  // organization other than the default is enough to show the section.
  const hasChoice = organizations.some(({ organization_id }) => organization_id !== defaultOrgId);
  // The return stands below the hooks, because React needs the same hooks to run on each render.
  if (!getStaticFlag("enableWorkplace") || !hasChoice) return null;
  return (
    <SettingsPageSection title={i18n("settings.workplaces")}>
      <SettingsRows>
        {organizations.map(organization => (
          <OrganizationItem
            key={organization.organization_id}
            organization={organization}
            isActive={organization.organization_id === currentOrgId}
            onChange={choose}
          />
        ))}
      </SettingsRows>
    </SettingsPageSection>
  );
}
