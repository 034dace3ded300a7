#include "game/gameplay/scoring/information/InformationsAboutCardsController.h"

#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/scoring/information/CardsInformationController.h"
#include "game/rules/model/GameModel.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr glm::vec2 Size{1100, 560};

}  // namespace

void InformationsAboutCardsController::Open(bool animating) {
  IInformationsAboutCardsController::Open(animating);
  Refresh(animating);
}

void InformationsAboutCardsController::Refresh(bool /*animating*/) {
  const auto* model = GameModel::Instance();
  const auto* helper = GameplayHelper::Instance();
  if (model && helper) Cards->ShowOnly(*model, helper->GetLastLocalAndHumanOrReplayRequester());
}

void AddInformationsAboutCards(engine::Node& screen) {
  const GameWindow frame(screen, "InformationsAboutCards", "LKey_Cards Paragraph", Size);
  auto& window = frame.View.GetNode().Add<InformationsAboutCardsController>();
  window.ViewSpecificRuleLocalizationKey = "LKey_Personality Cards Category";
  window.Cards = look::AddLayer(*frame.Content, "Cards").Add<CardsInformationController>();
  FurnishPlayersInformation(*window.Cards);
}

}  // namespace game
