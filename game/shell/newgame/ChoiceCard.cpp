#include "game/shell/newgame/ChoiceCard.h"

namespace game {

namespace {

constexpr glm::vec4 Chosen{1};
constexpr glm::vec4 Other{0.96f, 0.95f, 0.92f, 1};

}  // namespace

void ChoiceCard::OnCreated() {
  Listen(Button->Clicked, [this] { OnClicked(*this); });
  // Draws the marks over everything else on the card.
  for (const auto& mark : Marks) mark->SetLast();
  SetSelected(false);
}

void ChoiceCard::SetSelected(bool value) {
  selected = value;
  Background->SetColor(value ? Chosen : Other);
  for (const auto& mark : Marks) mark->SetActive(value);
}

void ChoiceCard::OnPointerClick(engine::Pointer& pointer) {
  if (pointer.IsPrimary() && pointer.ClickCount == 2) OnDoubleClicked(*this);
}

}  // namespace game
