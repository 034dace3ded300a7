#pragma once

#include <memory>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace engine {

class Scene;

/// Something in a scene that others refer to and that may be destroyed meanwhile: a node or a component.
class Object {
public:
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object() = default;

  virtual Scene& GetScene() const = 0;

  /// True from the end of its destruction on, while its memory may still be in use by a running call.
  bool IsGone() const { return !life; }

protected:
  Object() : life(std::make_shared<char>()) {}

private:
  friend class Component;
  friend class Node;
  friend class Scene;
  template <typename T>
  friend class Ref;

  std::shared_ptr<const void> life;
  /// Its destruction was asked for and comes at the end of the frame.
  bool doomed = false;
  /// Its destruction has begun.
  bool ending = false;
};

/// Refers to a node, a component or an interface of one, and tests as missing once that is destroyed.
template <typename T>
class Ref {
public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T& target) : Ref(&target) {}
  Ref(T* target) : target(target) {
    if (target) life = dynamic_cast<const Object&>(*target).life;
  }
  template <typename Derived>
  requires(std::is_convertible_v<Derived*, T*> && !std::is_same_v<Derived, T>) Ref(const Ref<Derived>& other)
      : Ref(other.Get()) {}

  T* Get() const { return life.expired() ? nullptr : target; }
  explicit operator bool() const { return !life.expired(); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (life.expired()) throw std::logic_error("an object was used that is missing or destroyed");
    return *target;
  }
  friend bool operator==(const Ref& left, const Ref& right) { return left.Get() == right.Get(); }
  friend bool operator==(const Ref& left, const T* right) { return left.Get() == right; }

private:
  T* target = nullptr;
  std::weak_ptr<const void> life;
};

/// A callback that does nothing once the object is destroyed: for all that others keep and call later.
template <typename Call>
auto BoundTo(Object& owner, Call call) {
  return [owner = Ref<Object>(owner), call = std::move(call)](auto&&... arguments) {
    using Result = decltype(call(std::forward<decltype(arguments)>(arguments)...));
    if (owner) return call(std::forward<decltype(arguments)>(arguments)...);
    if constexpr (!std::is_void_v<Result>) return Result();
  };
}

}  // namespace engine
