#pragma once

#include <string>

#include "engine/interface/TextField.h"

namespace game {

/// The on-screen keyboard for gamepads. It is hidden while another device is in use.
class ScreenKeyboard : public engine::Component {
public:
  engine::Ref<engine::TextField> Field;
  engine::Ref<engine::Node> Rows;

protected:
  void OnEnabled() override;

private:
  /// Adds the keys, with the letters of the user's language.
  void build();
  void addKey(engine::Node& row, const std::string& letter);
  void write(const std::string& letter);
  void erase();
  /// Shows upper or lower case on the keys. In names, each word begins with upper case.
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
