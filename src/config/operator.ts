/** What names the operator in hosts and pages. Everything else about it is a setting of the layers. */
export const operator = {
  domainLabel: "messenger",
  shortDomainLabel: "mg",
  internalDomain: "internal.messenger.test",
  businessSuiteHost: "business.messenger.test",
  mailDomain: "mail.messenger.test",
  browserTestTool: "browser-tests",
  defaultOrgId: 0,
} as const;
