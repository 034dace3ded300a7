#include "game/learning/rulebook/AddRulebook.h"
#include "game/learning/rulebook/HintRulesWindowController.h"
#include "game/learning/rulebook/RulebookCardsWindow.h"
#include "game/learning/rulebook/RulebookWindow.h"
#include "game/rules/model/Expected.h"
#include "game/windows/samples/Samples.h"

namespace game {

void AddRulebookSamples(Samples& samples) {
  constexpr std::string_view Menu = "Scenes/Menu";
  const auto open = [](std::string rule) {
    return [rule = std::move(rule)](engine::Node& menu) {
      menu.FindBelow<MainMenuNavigator_core>()->SwitchToWindow(
          WindowToLoad::Rulebook, nullptr,
          {{std::string(MainMenuWindowTemplate_core::RuleLocalizationKeyParamKey), rule}});
    };
  };
  samples.Add(Menu, "Rulebook", open(""));
  samples.Add(Menu, "Rulebook at a rule", open("LKey_ProvinceSummary Paragraph"));
  samples.Add(Menu, "Rulebook on the gods", open("LKey_Scoring Category"));
  samples.Add(Menu, "Rulebook on a map", open("LKey_MapName_Gallia"));
  samples.Add(Menu, "Rulebook on lines", open("LKey_Lines Category"));
  samples.Add(Menu, "Cards of the rulebook", [](engine::Node& menu) {
    auto& cards = *menu.FindBelow<RulebookCardsWindow>(engine::Search::All);
    cards.Setup(RulebookCategory::CardsType::InDeckVenus);
    menu.FindBelow<MainMenuNavigator_core>()->SwitchFromDefaultScreenToWindow(&cards);
  });
  samples.Add(Menu, "Forum tiles of the rulebook", [](engine::Node& menu) {
    menu.FindBelow<MainMenuNavigator_core>()->SwitchFromDefaultScreenToWindow(
        menu.FindBelow<RulebookWindow>(engine::Search::All)->ForumWindow.Get());
  });

  constexpr std::string_view Hints = "Game/Hints on the rules";
  samples.AddView(std::string(Hints), AddHintRulesWindow);
  const auto show = [](HintContent content) {
    return [content](engine::Node& view) {
      auto& window = *view.FindBelow<HintRulesWindowController>(engine::Search::All);
      window.CurrentHintContent = content;
      window.Refresh();
      window.Open(false);
    };
  };
  SampleGame game{.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Map = MapName::Aegyptus};
  samples.Add(Hints, "A map", game, show(HintContent::Map));
  samples.Add(Hints, "Fish market", game, show(HintContent::FishMarketCaostal));
  samples.Add(Hints, "Salt", game, show(HintContent::Salt));
  samples.Add(Hints, "Venus", game, show(HintContent::VenusSolo));
}

}  // namespace game
