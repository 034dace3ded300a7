#pragma once

#include <array>

#include "engine/interface/PictureView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/CardTypes.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// Asks the player how to use a card: for which of its actions, or as which of its personalities.
class ChooseOptionPanel : public engine::Element {
public:
  struct Option {
    engine::Ref<CustomInteractabilityButton_core> Button;
    engine::Ref<engine::PictureView> Icon;
    engine::Ref<TextWithIcon_Core> Title, Text;
  };
  std::array<Option, 3> Options;

  engine::Event<void(int32_t option)> OnOptionChoosen;

  /// Offers the actions of a personality. With `fromMagister`, their titles are "play as" this personality.
  void Setup(PersonalityType personality, bool fromMagister);
  /// Offers "play as" for each of these personalities. If there are two personalities and the first one is a Prefect,
  /// his two actions are offered in place of his "play as".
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
  /// Fills in one option. Either `title` or `text` may be empty.
  void set(size_t option, std::string_view icon, const std::string& title, const std::string& text, bool isPossible);
};

ChooseOptionPanel& AddChooseOptionPanel(engine::Node& screen);

}  // namespace game
