#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/online/menus/talk/MessageBar.h"

namespace game {

/// Shows a MessageBar. Parts without content are hidden.
class MessageBarView_core : public engine::Component {
public:
  engine::Ref<engine::Label> TitleText;
  engine::Ref<engine::Label> MessageText;
  engine::Ref<engine::PictureView> OnlineIcon;
  engine::Ref<engine::PictureView> MainIcon;

  void Setup(const MessageBar& content);
  const MessageBar& Content() const { return content; }

protected:
  virtual void setupView();
  static void show(const engine::Ref<engine::PictureView>& view, const MessageBar::Sign& sign);

private:
  MessageBar content;
};

}  // namespace game
