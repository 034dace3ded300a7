#pragma once

#include "engine/interface/Button.h"

namespace game {

/// Says on which server one plays when it is asked, and lets one choose another.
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
