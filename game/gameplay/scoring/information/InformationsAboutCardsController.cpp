#include "game/gameplay/scoring/information/InformationsAboutCardsController.h"

#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/scoring/information/CardsInformationController.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr glm::vec2 CardsWindowSize{1100, 560};

}  // namespace

void InformationsAboutCardsController::Open(bool animating) {
  IInformationsAboutCardsController::Open(animating);
  Refresh();
}

void InformationsAboutCardsController::Refresh() {
  const auto& model = GameOf(*this);
  const int32_t player = HelperOf(*this).GetLastLocalAndHumanOrReplayRequester();
  Cards->ShowOnly(model, player);
  const auto sign = FigureInText("PlayerSign", HelperOf(*this).GetPlayerColor(player), IsTeamPlay(model));
  Title->SetText(sign + " " + Translate("LKey_Cards Paragraph"));
}

void InformationsAboutCardsController::OnEnabled() {
  IInformationsAboutCardsController::OnEnabled();
  ListenWhileEnabled(LanguageManager::OnTextsChanged(), &InformationsAboutCardsController::Refresh);
}

void AddInformationsAboutCards(engine::Node& screen) {
  const GameWindow frame(screen, "InformationsAboutCards", "", CardsWindowSize);
  auto& window = frame.View.GetNode().Add<InformationsAboutCardsController>();
  window.Title = *frame.Title;
  window.ViewSpecificRuleLocalizationKey = "LKey_Personality Cards Category";
  window.Cards = look::AddLayer(*frame.Content, "Cards").Add<CardsInformationController>();
  FurnishPlayersInformation(*window.Cards);
}

}  // namespace game
