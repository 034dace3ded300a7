/*
 * Keeps the static registry that maps ids to visual elements. Init may be called repeatedly, from
 * creation, start or outside, and does nothing until the creator knows the id; after that it runs
 * once.
 */
#include "kit/chapters/TutorialID_core.h"

#include <fmt/format.h>

#include "engine/scene/Node.h"
#include "game/foundation/DebugLogger_core.h"

namespace game {

// The transparent comparison lets a std::string_view be looked up without building a string.
std::map<std::string, engine::Ref<ATutorialVisualElement_core>, std::less<>> TutorialID_core::TutorialElements;

void TutorialID_core::Setup(ATutorialVisualElement_core& newElement, ATutorialIdCreator_core& newCreator) {
  if (initialized) return;
  element = newElement;
  tutorialIdCreator = newCreator;
}

void TutorialID_core::Init() {
  if (initialized || !isIdKnown()) return;
  // Set before the id is checked, so an empty or duplicate id is reported once and not tried
  // again.
  initialized = true;
  const auto id = GetTutorialID();
  if (id.empty()) {
    DebugLogger_core::LogError("TutorialID is Null or Empty");
  } else if (!TutorialElements.try_emplace(id, element).second) {
    DebugLogger_core::LogError(fmt::format("TutorialElements contains key {}", id));
  }
}

bool TutorialID_core::TryInit() {
  Init();
  return isIdKnown();
}

std::string TutorialID_core::GetTutorialID() {
  if (tutorialID.empty() && tutorialIdCreator) tutorialID = tutorialIdCreator->GetTutorialID();
  return tutorialID;
}

void TutorialID_core::InitializeTutorialIDs(const engine::Node& parent) {
  for (auto* id : parent.FindAllBelow<TutorialID_core>(engine::Search::All)) id->Init();
}

void TutorialID_core::OnStarted() {
  Init();
  if (initialized || !tutorialIdCreator) return;
  // Waits for creators that learn their id after the start.
  StartRoutine(engine::Later(engine::Until([this] { return isIdKnown(); }), [this] { Init(); }));
}

void TutorialID_core::OnDestroyed() {
  const auto found = TutorialElements.find(tutorialID);
  // After a duplicate id, the entry belongs to another element and must stay.
  if (found != TutorialElements.end() && found->second == element) TutorialElements.erase(found);
}

}  // namespace game
