export const operatorHosts = {
  api: "api.messenger.test",
  push: "push.messenger.test",
  storage: "storage.messenger.test",
  avatars: "avatars.messenger.test",
  tools: "tools.messenger.test",
  account: "account.messenger.test",
  speech: "speech.messenger.test",
  meet: "meet.messenger.test",
  updates: "updates.messenger.test",
  counters: "counters.messenger.test",
} as const;

/** The last layer of every frontend set: both editions talk to the same API and file hosts. */
export const productionHosts = {
  apiHost: operatorHosts.api,
  filePublicHost: operatorHosts.storage,
  filePrivateHost: operatorHosts.storage,
};

export const testingHosts = { ...productionHosts };

const teamHosts = {
  ...productionHosts,
  corvexHost: operatorHosts.speech,
  idgateHost: operatorHosts.account,
  staffHost: operatorHosts.counters,
  backendHost: operatorHosts.api,
  backendSubdomain: operatorHosts.api,
  quizelHost: `https://${operatorHosts.counters}`,
  webPushServiceUrl: operatorHosts.counters,
  host: "messenger.test/internal",
  parlonWebsocketUrl: `wss://${operatorHosts.speech}/uni.ws`,
  supportChatGuid: "",
};

export const teamProductionHosts = { ...teamHosts };

export const teamTestingHosts = {
  ...teamHosts,
  maxMembersCount: 10,
  maxMembersCountInPublicOrganization: 10,
  maxMembersCountInPrivateOrganization: 10,
  quizelScriptSource: "",
};
