#pragma once

#include "game/windows/controls/tabs/HeaderTab.h"

namespace game {

/// A row of tabs, one of which is selected.
class HeaderWithMoreTabs : public engine::Component {
public:
  std::vector<engine::Ref<HeaderTab>> Tabs;
  engine::Ref<HeaderTab> FirstSelected;

  HeaderTab* CurrentSelected() const { return current.Get(); }
  void SetTabActiveByTabID(int id);

protected:
  void OnCreated() override;

private:
  void select(HeaderTab& tab);

  engine::Ref<HeaderTab> current;
};

}  // namespace game
