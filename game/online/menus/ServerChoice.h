#pragma once

#include "engine/interface/Button.h"

namespace game {

/// A button that shows the address of the present server and lets the user choose another one.
class ServerChoice : public engine::Component {
public:
  engine::Ref<engine::Button> ChangeButton;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void ask(const std::string& proposed);
};

}  // namespace game
