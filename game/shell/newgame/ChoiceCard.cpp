#include "game/shell/newgame/ChoiceCard.h"

#include "game/windows/controls/effects/Fading.h"

namespace game {

namespace {

constexpr glm::vec4 Chosen{1};
constexpr glm::vec4 Other{0.96f, 0.95f, 0.92f, 1};
constexpr double ScaleTime = 0.2;

}  // namespace

void ChoiceCard::OnCreated() {
  Listen(Button->Clicked, [this] { OnClicked(*this); });
  // Draws the marks over everything else on the card.
  for (const auto& mark : Marks) mark->SetLast();
  SetSelected(false);
}

void ChoiceCard::SetSelected(bool value) {
  if (ChosenScale != 1 && value != selected) ScaleTo(GetNode(), value ? ChosenScale : 1, ScaleTime);
  selected = value;
  Background->SetColor(value ? Chosen : Other);
  for (const auto& mark : Marks) mark->SetActive(value);
}

void ChoiceCard::OnPointerClick(engine::Pointer& pointer) {
  if (pointer.IsPrimary() && pointer.ClickCount == 2) OnDoubleClicked(*this);
}

}  // namespace game
