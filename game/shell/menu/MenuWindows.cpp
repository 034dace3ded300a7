#include "game/shell/menu/MenuWindows.h"

#include <sstream>

#include "engine/interface/ElementGroup.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Assets.h"
#include "game/foundation/TestSettings_core.h"
#include "game/localization/Localize.h"
#include "game/services/web/WebServerSettings.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/menu/PageButtons.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/scrolling/ScrollRectAutoScroll_core.h"
#include "game/windows/input/SelectableScroll.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Horizontal;
using engine::Node;
using engine::Vertical;

engine::ElementGroup& AddMenuOverlay(Node& menu) {
  Node& node = look::AddSurface(menu, "Overlay", look::Shade).GetNode();
  auto& group = node.Add<engine::ElementGroup>();
  group.SetAlpha(0);
  node.SetActive(false);
  return group;
}

void AddMenuWindows(Node& menu, MainMenuNavigator_core& navigator) {
  navigator.AddWindow(WindowToLoad::Settings, AddSettingsWindow(menu));
  constexpr bool IsForDevelopers = TestSettings_core::TestingDeveloper != TestingDeveloper::NoTests;
  if (WebServerSettings::Load().TakesFeedback()) {
    navigator.AddWindow(WindowToLoad::Feedback, AddFeedbackWindow(menu, {.OpensGamesOfOthers = IsForDevelopers}));
  }
  navigator.AddWindow(WindowToLoad::Credits, AddCreditsWindow(menu));
  if (const auto* build = menu.GetScene().GetTemplates().Find(RulebookTemplate)) {
    Node& rulebook = menu.AddChild("Rulebook", [&](Node& layer) {
      engine::Rectangle::Of(layer).Stretch();
      (*build)(layer);
    });
    navigator.AddWindow(WindowToLoad::Rulebook, *rulebook.FindBelow<MainMenuWindowTemplate_core>(engine::Search::All));
  }
}

namespace {

/// Reads the credits. A line that is a key will be translated, and "# " marks a heading.
std::vector<LocalizationValue> readCredits() {
  std::vector<LocalizationValue> parts;
  std::istringstream lines(engine::ReadAsset("texts/Credits.txt").value_or(""));
  for (std::string line; std::getline(lines, line);) {
    const bool isHeading = line.starts_with("# ");
    if (isHeading) line.erase(0, 2);
    parts.push_back({isHeading ? "<b>" : "", false});
    parts.push_back({line, line.starts_with("LKey_")});
    parts.push_back({isHeading ? "</b>\n" : "\n", false});
  }
  return parts;
}

}  // namespace

MainMenuWindowTemplate_core& AddCreditsWindow(Node& menu) {
  MenuWindow frame(menu, "Credits", "LKey_Menu_Credits", 900, 900);
  auto& window = frame.Become<MainMenuWindowTemplate_core>();
  Node& content = look::AddScrolledPage(frame.Body, "Text");
  content.Find<SelectableScroll>()->ScrollsAlways = true;
  Node& view = *content.Parent()->Parent();
  auto& text = look::AddText(content, "Credits");
  text.GetNode().Add<LocalizeMultiple>().Values = readCredits();
  text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::UpperCenter; });
  auto& scrolling = view.Add<ScrollRectAutoScroll_core>();
  scrolling.ScrollRect = view.Find<engine::ScrollView>();
  scrolling.ScrollSpeed = 0.04f;
  scrolling.DefaultDelay = 3;
  AddPageButtons(frame.Body, {MakerPage::Home, MakerPage::Community, MakerPage::Account, MakerPage::Videos}, true);
  return window;
}

}  // namespace game
