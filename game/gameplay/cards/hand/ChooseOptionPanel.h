#pragma once

#include <array>

#include "game/gameplay/cards/hand/OverlayBackground.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/CardTypes.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// Asks the player how to use a card: for which of its actions, or as which of its personalities. He clicks an option,
/// or drops the card on it.
class ChooseOptionPanel : public engine::Element {
public:
  struct Option {
    engine::Ref<CustomInteractabilityButton_core> Button;
    /// As which personality the card is played. Hidden if the option is an action of the card itself.
    engine::Ref<TextWithIcon_Core> PlayAs;
    engine::Ref<TextWithIcon_Core> Text;
  };
  std::array<Option, 3> Options;
  engine::Ref<OverlayBackground> Background;

  engine::Event<void(int32_t option)> OnOptionChoosen;

  /// Offers the actions of a personality. With `fromMagister`, they have the caption "play as" this personality.
  void Setup(PersonalityType personality, bool fromMagister);
  /// Offers "play as" for each of these personalities. If there are two personalities and the first one is a Prefect,
  /// his two actions are offered in place of his "play as".
  void Setup(const std::vector<PersonalityType>& personalities);
  void Show();
  void Hide();
  bool IsVisible() const { return GetNode().IsSwitchedOn(); }
  void SelectFirstAction();
  bool IsOptionInteractable(int32_t option) const;
  /// Returns the option that contains this node, or -1.
  int32_t OptionOf(const engine::Node* node) const;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void showActions(PersonalityType personality, bool asPersonality);
  void set(size_t option, const std::string& playAs, const std::string& text, bool isPossible);
  void turnTo(int step);
};

ChooseOptionPanel& AddChooseOptionPanel(engine::Node& screen);

}  // namespace game
