#pragma once

#include "engine/interface/ScrollView.h"
#include "game/gameplay/cards/card/CardView.h"
#include "game/learning/rulebook/RulebookCardTables.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

/// A window with a table of cards. A click on a card shows what it does and which god gives points for it.
class RulebookCardsWindow : public MainMenuWindowTemplate_core {
public:
  engine::Ref<engine::Node> CardsContainer;
  engine::Ref<engine::ScrollView> ScrollRect;
  engine::Ref<TextWithIcon_Core> CardDescriptionText, ScoringDescriptionText;

  void Setup(RulebookCategory::CardsType type);

protected:
  void OnEnabled() override;

private:
  void addCard(const RulebookCardTable& table, const PersonalitiesInRulebook& card, size_t deck);
  void showCard(CardView& view, const PersonalitiesInRulebook& card, const std::string& scoring);

  engine::Ref<CardView> selected;
};

}  // namespace game
