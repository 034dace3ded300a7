#include "engine/interface/GridGroup.h"
#include "game/gameplay/cards/AddCards.h"
#include "game/gameplay/cards/card/CardView.h"
#include "game/gameplay/cards/hand/PlayersCardsPanel.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/State.h"
#include "game/windows/look/Controls.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

using enum PersonalityType;

/// Every face that a card can have, side by side.
void addFaces(engine::Node& screen) {
  engine::Node& grid = look::AddLayer(screen, "Faces");
  auto& group = grid.Add<engine::GridGroup>();
  group.SetCellSize(CardSize);
  group.SetSpacing(glm::vec2(10));
  const std::vector<PersonalityType> faces[] = {{Tribune},
                                                {Architect},
                                                {Prefect},
                                                {Mercator3},
                                                {Mercator5},
                                                {Diplomat},
                                                {Magister},
                                                {Colonist},
                                                {Mason},
                                                {Farmer},
                                                {Smith},
                                                {Vintner},
                                                {Weaver},
                                                {Senator},
                                                {Praetor},
                                                {Consul},
                                                {Proconsul},
                                                {Zerevod},
                                                {Architect, Mercator5},
                                                {Architect, Prefect},
                                                {Mercator5, Prefect}};
  for (const auto& personalities : faces) {
    CardData data;
    for (const auto personality : personalities) {
      data.Personalities.push_back({personality, CardData::PersonalityOrigin::Base});
    }
    auto& card = AddCard(grid);
    card.Setup(data);
    card.SetCardScoringAndVisibility(true, false, ScoringType::Jupiter, GoodType::NONE);
  }
  AddCardBack(grid);
}

}  // namespace

void AddCardSamples(Samples& samples) {
  samples.AddView("Game/Card faces", addFaces);
  const auto card = engine::ComponentTypes::Of<SelectCardFromHandE>();
  samples.Add("Game/Card faces", "All of them", {.Expects = card});

  samples.AddView("Game/Hand", AddHand);
  const auto show = [](engine::Node& view) -> PlayersCardsPanel& {
    auto& hand = *view.FindBelow<PlayersCardsPanel>();
    hand.SetupCardsForPlayer(0, false, true, false);
    hand.ShowPanel();
    return hand;
  };
  samples.Add("Game/Hand", "At the start", {.Expects = card}, [show](engine::Node& view) { show(view); });
  samples.Add("Game/Hand", "A card is looked at", {.Expects = card, .Round = 10}, [show](engine::Node& view) {
    auto& hand = show(view);
    view.FindBelow<CardView>()->ForceClick();
    hand.SelectDefaultSelectable();
  });
  samples.Add("Game/Hand", "A Prefect's actions", {.Expects = card, .Round = 5}, [show](engine::Node& view) {
    show(view).SetupAsSelectActionFromPersonality(PersonalityType::Prefect, false);
  });
}

}  // namespace game
