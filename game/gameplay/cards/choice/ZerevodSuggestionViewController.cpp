#include "game/gameplay/cards/choice/ZerevodSuggestionViewController.h"

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"

namespace game {

namespace {

constexpr glm::vec2 SuggestionWindowSize{1240, 520};

}  // namespace

void ZerevodSuggestionViewController::OnCreated() {
  IZerevodSuggestionViewController::OnCreated();
  Listen(Choice->SelectionChanged, [this] { OnCardClick(Choice->Selected()); });
}

void ZerevodSuggestionViewController::Open(bool animating) {
  Refresh();
  IZerevodSuggestionViewController::Open(animating);
}

void ZerevodSuggestionViewController::Refresh() {
  const auto& model = GameOf(*this);
  Title->SetText(Translate("LKey_Zerevod Suggest Card",
                           {LocalizationHelper::GetLocalizedPersonalityName(PersonalityType::Zerevod)}));
  const int32_t partner = model.GetSystem<PlayersSystem>().GetPartnersId(HelperOf(*this).GetLocalPlayerId());
  auto cards = model.GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(partner);
  const auto& personalities = model.GetSystem<PersonalitiesSystem>();
  std::ranges::stable_sort(cards, {}, [&](Entity card) { return personalities.GetFirstPersonality(card); });
  Choice->Show({{"", cards}});
  DefaultSelectable = Choice->FirstSelectable();
}

void AddZerevodSuggestion(engine::Node& screen) {
  GameWindow window(screen, "ZerevodSuggestion", "", SuggestionWindowSize);
  auto& suggestion = window.View.GetNode().Add<ZerevodSuggestionViewController>();
  suggestion.ViewSpecificRuleLocalizationKey = "LKey_Playing Cards Paragraph";
  suggestion.Choice = AddCardChoice(*window.Content);
  suggestion.Choice->Toggles = false;
  suggestion.Title = *window.Title;
}

}  // namespace game
