#include "game/gameplay/cards/slot/CardDescription.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <string_view>
#include <vector>

#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/cards/slot/BankCardSlot.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/MarkedText.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/look/Controls.h"
#include "game/windows/manager/ViewController.h"

namespace game {

std::string DescribeEffect(const ReadableGame& model, Entity card) {
  std::vector<std::string> lines;
  for (const auto personality : model.GetSystem<PersonalitiesSystem>().GetPersonalities(card)) {
    lines.push_back(LocalizationHelper::DescribePersonality(personality));
  }
  return fmt::format("{}", fmt::join(lines, "\n"));
}

std::string DescribeScoring(const ReadableGame& model, Entity card) {
  if (!model.HasComponent<CardScoring>(card)) return {};
  const auto personality = model.GetSystem<PersonalitiesSystem>().GetFirstPersonality(card);
  const ScoringType god = model.GetComponentData<CardScoring>(card).ScoringType;
  return WithHeadline(fmt::format("<b>{}</b>", LocalizationHelper::GetLocalizedGroupScoringName(god)),
                      LocalizationHelper::GetScoringCardDescription(god, personality, model.GetRules()));
}

void CardDescription::OnEnabled() {
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnCurrentSelectableComponentChanged, [this] {
    if (const Entity selected = selectedCard()) Show(selected);
  });
}

Entity CardDescription::selectedCard() const {
  const auto& input = PadlinkDozezInputManager::Instance();
  const auto* selected = input.ShouldShowSelection() ? input.CurrentSelectedComponent() : nullptr;
  const auto* slot = selected ? selected->GetNode().FindAbove<BankCardSlot>() : nullptr;
  const bool isHere = slot && slot->GetNode().FindAbove<ViewController>() == GetNode().FindAbove<ViewController>();
  return isHere ? slot->CardEntity() : Entity();
}

void CardDescription::Show(Entity newCard) {
  card = newCard ? newCard : selectedCard();
  const auto& model = GameOf(*this);
  warning.clear();
  effect = card ? DescribeEffect(model, card) : "";
  if (!card) effect = Translate("LKey_DiplomatSelectCardForDetails");
  scoring = card ? DescribeScoring(model, card) : "";
  refresh();
  Changed();
}

void CardDescription::Warn(const std::string& text) {
  warning = AsWarning(text);
  // Without a card, the description only asks to choose one.
  if (!card) effect.clear();
  refresh();
}

void CardDescription::refresh() {
  std::vector<std::string_view> parts{warning, effect, scoring};
  std::erase(parts, "");
  const auto sizeWith = [&](std::string_view between) {
    Text->SetText(fmt::format("{}", fmt::join(parts, between)));
    return Text->Layout().FontSize();
  };
  // Each part gets its own line, unless that would make the letters smaller.
  const float sizeInOne = sizeWith(" ");
  if (sizeWith("\n") < sizeInOne) sizeWith(" ");
}

CardDescription& AddCardDescription(engine::Node& parent) {
  auto& text = look::AddText(parent, "Description", "", look::SmallTextSize);
  look::FitText(text);
  auto& description = text.GetNode().Add<CardDescription>();
  description.Text = text;
  return description;
}

}  // namespace game
