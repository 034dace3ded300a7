#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/Toggle.h"
#include "game/foundation/Enums.h"

namespace game {

/// A row in the list of languages. It shows the name of a language twice: in that language, and in English.
class LanguageToggle_core : public engine::Component {
public:
  engine::Ref<engine::Toggle> Toggle;
  engine::Ref<engine::Label> LanguageNameLabel;
  engine::Ref<engine::Label> EnglishNameLabel;
  /// The line below the row.
  engine::Ref<engine::Node> Div;

  bool IsOn() const { return Toggle && Toggle->IsOn(); }
  void SetOn(bool value);
  game::Language Language() const { return language; }
  /// Shows the names of a language. The row is hidden if the language has none.
  void SetLanguage(game::Language value);
  void SetDivActive(bool active);

private:
  game::Language language = game::Language::NoLanguage;
};

}  // namespace game
