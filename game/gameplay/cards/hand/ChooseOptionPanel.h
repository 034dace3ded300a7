#pragma once

#include <array>

#include "engine/interface/PictureView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/CardTypes.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// Asks what a card is played for: one of its actions, or one of its personalities.
class ChooseOptionPanel : public engine::Element {
public:
  struct Option {
    engine::Ref<CustomInteractabilityButton_core> Button;
    engine::Ref<engine::PictureView> Icon;
    engine::Ref<TextWithIcon_Core> Title, Text;
  };
  std::array<Option, 3> Options;

  engine::Event<void(int32_t option)> OnOptionChoosen;

  /// The actions of a personality. A Magister plays them as it.
  void Setup(PersonalityType personality, bool fromMagister);
  /// Two: the first one's actions, or "play as" either of them. Three: "play as" each.
  void Setup(const std::vector<PersonalityType>& personalities);
  void Show();
  void Hide();
  bool IsVisible() const { return GetNode().IsSwitchedOn(); }
  void SelectFirstAction();

protected:
  void OnCreated() override;

private:
  void showActions(PersonalityType personality, bool asPersonality);
  void showPlayAs(size_t option, PersonalityType personality);
  /// One of both texts may be empty.
  void set(size_t option, std::string_view icon, const std::string& title, const std::string& text, bool isPossible);
};

ChooseOptionPanel& AddChooseOptionPanel(engine::Node& screen);

}  // namespace game
