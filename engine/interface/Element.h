#pragma once

#include "engine/interface/Rectangle.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scene.h"

namespace engine {

/// Base of the interface's components. Their nodes have a Rectangle.
class Element : public Component {
public:
  Rectangle& GetRectangle() const { return Rectangle::Of(GetNode()); }
};

/// Base of a component that registers itself in one of its rectangle's ElementRoles while it is enabled.
template <typename Self, Self* ElementRoles::*Role, typename Base = Element>
class RoleElement : public Base {
protected:
  void OnEnabled() override {
    this->GetRectangle().Roles.*Role = static_cast<Self*>(this);
    this->GetScene().MarkChanged();
    Base::OnEnabled();
  }
  void OnDisabled() override {
    Self*& entered = this->GetRectangle().Roles.*Role;
    if (entered == this) entered = nullptr;
    this->GetScene().MarkChanged();
    Base::OnDisabled();
  }
};

}  // namespace engine
