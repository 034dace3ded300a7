#pragma once

#include <string>

#include "engine/interface/TextField.h"

namespace game {

/// Letters that a gamepad writes with. They are seen while one is in use.
class ScreenKeyboard : public engine::Component {
public:
  engine::Ref<engine::TextField> Field;
  engine::Ref<engine::Node> Rows;

protected:
  void OnEnabled() override;

private:
  /// Those of the user's language.
  void build();
  void addKey(engine::Node& row, const std::string& letter);
  void write(const std::string& letter);
  void erase();
  /// Names begin with a large letter.
  void refreshCase();

  struct Key {
    engine::Ref<engine::Label> Caption;
    std::string Letter;
  };
  std::vector<Key> keys;
  bool isShifted = false;
};

ScreenKeyboard& AddScreenKeyboard(engine::Node& parent, engine::TextField& field);

}  // namespace game
