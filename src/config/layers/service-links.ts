import { operatorHosts } from "./hosts.ts";

const site = "https://messenger.test";
const services = `https://${operatorHosts.counters}`;

/** Pages and services of the operator that the client opens or asks, chosen by the deployment. */
export const serviceLinks = {
  appOnboardingQrImageUrl: `${services}/images/app-qr.svg`,
  appGooglePlayUrl: `${site}/get/android`,
  appAppstoreUrl: `${site}/get/ios`,
  mobileAppGooglePlayUrl: `${site}/get/android`,
  mobileAppAppstoreUrl: `${site}/get/ios`,
  connectContactsDeeplink: `${site}/contacts`,
  mobileAppGooglePlayHalvoraUrl: `${site}/get/meet/android`,
  mobileAppAppStoreHalvoraUrl: `${site}/get/meet/ios`,
  mobileAppRuStoreHalvoraUrl: `${site}/get/meet/rustore`,
  mobileAppAppGalleryHalvoraUrl: `${site}/get/meet/appgallery`,

  fontsUrl: `${services}/fonts`,
  faviconsUrl: `${services}/favicons`,
  baseCspReportUri: `${services}/csp`,
  videoSandboxUrl: `${services}/player/{version}/{hosting}/sandbox.html?hosting={hosting}#{hash}`,

  supportUrl: `${site}/support`,
  supportUrlCookie: `${site}/support/cookies`,
  halvoraHelpUrl: `https://${operatorHosts.meet}/help`,
  moderationRulesUrl: `${site}/legal/rules`,
  licenseUrl: `${site}/legal/licence`,
  userAgreementUrlTalents: `${site}/legal/agreement`,
  feedbackUrl: `${site}/support/feedback.html`,
  teamFeedbackUrl: `${site}/support/internal/feedback.html`,
  feedbackApiUrl: `${services}/feedback`,
  pushSettingsUrl: `${site}/support/notifications`,
  businessTariffsUrl: `${site}/business/tariffs`,
  personalDiskUrl: `${site}/disk`,
  calendarPlanningUrl: "",
  logoutUrl: `${site}/`,

  zwPictureSearch: `${services}/images/search`,
  geoSuggestApiUrl: `${services}/geo/suggest?v=1`,
  staticMapsUrl: `${services}/maps/image?ll={longitude},{latitude}&size={width},{height}`,
  mapsUrl: `${services}/maps?ll={longitude},{latitude}`,
  morvelUrl: `wss://${operatorHosts.speech}/assistant`,
  tubrelUrl: "",
  dialogStoreUrl: `${services}/assistant/store`,
  dialogHelpUrl: `${services}/assistant/help`,
  assistantSkillsUrl: `${services}/assistant/skills`,
  dialogFeedbackUrl: `${services}/assistant/feedback`,
  videoRecommendationsUrl: `${services}/videos`,
  idgateUrlCheck: "",
  idgateRcUrlCheck: "",

  idgateBotId: "",
  quizelOwnerId: "messenger",
  webPushPackageName: "tamrix_{tld}_chat",
  webPushNivoPackageName: "messenger.nivo",
  webPushNivoPintelPackageName: "messenger.nivo.pintel",
};
