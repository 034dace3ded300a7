#include "game/gameplay/cards/slot/CardDescription.h"

#include <fmt/format.h>

#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/cards/slot/BankCardSlot.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/WarningText.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/look/Controls.h"
#include "game/windows/manager/ViewController.h"

namespace game {

namespace {

std::string describe(const ReadableGame& model, Entity card) {
  std::string text;
  const auto personalities = model.GetBetterList<Personality>(card);
  for (const auto& [personality] : personalities) {
    text += (text.empty() ? "" : "\n") + LocalizationHelper::DescribePersonality(personality);
  }
  if (personalities.empty() || !model.HasComponent<CardScoring>(card)) return text;
  const ScoringType god = model.GetComponentData<CardScoring>(card).ScoringType;
  return text + "\n" +
         WithHeadline(fmt::format("<b>{}</b>", LocalizationHelper::GetLocalizedGroupScoringName(god)),
                      LocalizationHelper::GetScoringCardDescription(god, personalities.front().PersonalityType,
                                                                    model.GetRules()));
}

}  // namespace

void CardDescription::OnEnabled() {
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnCurrentSelectableComponentChanged, [this] {
    if (const Entity card = selectedCard()) Show(card);
  });
}

Entity CardDescription::selectedCard() const {
  const auto& input = PadlinkDozezInputManager::Instance();
  const auto* selected = input.ShouldShowSelection() ? input.CurrentSelectedComponent() : nullptr;
  const auto* slot = selected ? selected->GetNode().FindAbove<BankCardSlot>() : nullptr;
  const bool isHere = slot && slot->GetNode().FindAbove<ViewController>() == GetNode().FindAbove<ViewController>();
  return isHere ? slot->CardEntity() : Entity();
}

void CardDescription::Show(Entity card) {
  if (!card) card = selectedCard();
  description =
      card ? describe(GameOf(*this), card) : LanguageManager::GetLocalized("LKey_DiplomatSelectCardForDetails");
  Text->SetText(description);
}

void CardDescription::Warn(const std::string& warning) {
  Text->SetText(AsWarning(warning) + "\n" + description);
}

CardDescription& AddCardDescription(engine::Node& parent) {
  auto& text = look::AddText(parent, "Description", "", look::SmallTextSize);
  look::FitText(text);
  auto& description = text.GetNode().Add<CardDescription>();
  description.Text = text;
  return description;
}

}  // namespace game
