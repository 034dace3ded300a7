#pragma once

#include "engine/interface/ElementGroup.h"
#include "game/windows/controls/buttons/UIOnClickEventDetector.h"

namespace game {

/// A panel that opens over a window. A press beside it closes it.
class MultiplayerUserInfoPanelTemplate_core : public engine::Component {
public:
  engine::Ref<engine::ElementGroup> CanvasGroup;
  engine::Ref<UIOnClickEventDetector> BackgroundClickDetector;

  /// From the beginning of its opening to that of its closing.
  bool IsVisible() const { return isVisible; }
  virtual void Close();

protected:
  void OnCreated() override;
  void proceedShow();

private:
  bool isVisible = false;
};

}  // namespace game
