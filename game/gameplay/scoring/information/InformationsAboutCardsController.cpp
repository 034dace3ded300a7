#include "game/gameplay/scoring/information/InformationsAboutCardsController.h"

#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/scoring/information/CardsInformationController.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr glm::vec2 Size{1100, 560};

}  // namespace

void InformationsAboutCardsController::Open(bool animating) {
  IInformationsAboutCardsController::Open(animating);
  Refresh();
}

void InformationsAboutCardsController::Refresh() {
  Cards->ShowOnly(GameOf(*this), HelperOf(*this).GetLastLocalAndHumanOrReplayRequester());
}

void AddInformationsAboutCards(engine::Node& screen) {
  const GameWindow frame(screen, "InformationsAboutCards", "LKey_Cards Paragraph", Size);
  auto& window = frame.View.GetNode().Add<InformationsAboutCardsController>();
  window.ViewSpecificRuleLocalizationKey = "LKey_Personality Cards Category";
  window.Cards = look::AddLayer(*frame.Content, "Cards").Add<CardsInformationController>();
  FurnishPlayersInformation(*window.Cards);
}

}  // namespace game
