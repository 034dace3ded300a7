#include "game/overlays/DevLogger_core.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <span>

#include "engine/scene/Scene.h"
#include "game/foundation/EnumNames.h"

namespace game {

namespace {

/// How many lines are shown. The layout of more would take too long.
constexpr size_t MostLines = 200;
/// Seconds between two updates of the shown lines.
constexpr double BetweenLooks = 0.5;

}  // namespace

void DevLogger_core::OnCreated() {
  Require<&DevLogger_core::MainButton, &DevLogger_core::MainCaption, &DevLogger_core::View, &DevLogger_core::Title,
          &DevLogger_core::Scroll, &DevLogger_core::Lines>();
  auto settings = settingsBefore = DebugLogger_core::Settings();
  settings.SavingLogsMode = SaveLogsMode_core::ALL;
  DebugLogger_core::SetSettings(settings);

  for (size_t i = 0; i < Developers.size(); ++i) {
    Listen(Developers[i]->Clicked, [this, i] { select(static_cast<TestingDeveloper>(i)); });
  }
  select(selectedDeveloper);
  Listen(MainButton->Clicked, [this] {
    SetState(View->IsSwitchedOn() ? DevLoggerViewState::SingleButton : DevLoggerViewState::DisplayingLogs);
  });
  SetState(DevLoggerViewState::SingleButton);
}

void DevLogger_core::OnDestroyed() {
  DebugLogger_core::SetSettings(settingsBefore);
}

void DevLogger_core::SetState(DevLoggerViewState state) {
  const bool isOpen = state == DevLoggerViewState::DisplayingLogs;
  MainButton->GetNode().SetActive(state != DevLoggerViewState::Hidden);
  MainCaption->SetText(isOpen ? "Hide Logs" : "Show Logs");
  View->SetActive(isOpen);
  if (isOpen) showLines();
}

void DevLogger_core::select(TestingDeveloper developer) {
  selectedDeveloper = developer;
  Title->SetText("Selected Developer: " + std::string(NameOf(developer)));
  showLines();
}

void DevLogger_core::OnUpdate() {
  if (View->IsSwitchedOn() && GetScene().GetClock().HasReached(nextLook)) showLines();
}

void DevLogger_core::showLines() {
  nextLook = GetScene().GetClock().Time() + BetweenLooks;
  const auto all = DebugLogger_core::GetLogs(selectedDeveloper);
  const std::string text = fmt::format("{}", fmt::join(std::span(all).last(std::min(all.size(), MostLines)), "\n"));
  if (text == Lines->Text()) return;
  Lines->SetPlainText(text);
  Scroll->SetNormalizedPosition(engine::Vertical, 0);
}

}  // namespace game
