/*
 * Keeps a flag for each introduction, as one JSON object in page storage and as a copy in memory.
 * Completing stages merges them into the copy and writes the whole object, while the viewed ones
 * are read from storage again.
 */
import { safeLocalStorage } from "#www/foundations/storage/safe-local-storage.ts";

const onboardingStagesStorageKey = "dalvek:onboarding_stages";

/**
 * The keys also make up the OnboardingStage type, so a new introduction needs its entry here.
 */
const unseenStages = {
  pintel_push: false,
  work_chats_are_now_separate: false,
  safer_this_way: false,
  unified_address_book: false,
  switch_between_work_and_personal: false,
  guest_welcome_to_organization: false,
  guest_features: false,
  guest_restrictions: false,
  halvora_3: false,
};

export type OnboardingStage = keyof typeof unseenStages;
type Stages = Partial<Record<OnboardingStage, boolean>>;

/** Which introductions the user has seen. Without page storage they are known as long as the page lives. */
class OnboardingStagesStore {
  #stages: Stages = this.#read();

  completeStages(names: readonly OnboardingStage[]): void {
    this.setStages({ ...this.#stages, ...Object.fromEntries(names.map(name => [name, true])) });
  }

  /**
   * Replaces the whole set: a stage left out no longer counts as viewed.
   */
  setStages(stages: Stages): void {
    this.#stages = stages;
    safeLocalStorage.setJsonItem(onboardingStagesStorageKey, stages);
  }

  getViewedStages(): OnboardingStage[] {
    const stages = this.#read();
    return (Object.keys(stages) as OnboardingStage[]).filter(name => stages[name]);
  }

  #read(): Stages {
    return safeLocalStorage.getJsonItem<Stages>(onboardingStagesStorageKey) ?? this.#stages ?? unseenStages;
  }
}

export const onboardingStagesStore = new OnboardingStagesStore();
