#pragma once

#include "engine/interface/Handlers.h"
#include "engine/scene/Component.h"

namespace game {

/// Raises an event when its element is clicked or submitted.
class UIOnClickEventDetector : public engine::Component,
                               public engine::PointerClickHandler,
                               public engine::SubmitHandler {
public:
  engine::Event<void(engine::Node& clicked)> OnClick;

  void OnPointerClick(engine::Pointer& pointer) override {
    if (pointer.IsPrimary()) OnClick(GetNode());
  }
  void OnSubmitted() override { OnClick(GetNode()); }
};

}  // namespace game
