#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

struct Movements;
class Scene;

/// Something in a scene that others refer to and that may be destroyed meanwhile: a node or a component.
class Object {
public:
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object() = default;

  virtual Scene& GetScene() const = 0;
  /// What it is and where, for the log.
  virtual std::string Describe() const = 0;

  /// True from the end of its destruction on, while its memory may still be in use by a running call.
  bool IsGone() const { return !life; }

protected:
  Object() : life(std::make_shared<char>()) {}

  /// For the setters of what motions can move: whoever sets it in passing ends the motion.
  void endMotion(std::string_view property) {
    if (movements) tellSet(property);
  }

private:
  friend class Component;
  friend class Node;
  friend class Motions;
  friend class Scene;
  friend class Transform;
  template <typename T>
  friend class Ref;

  void tellSet(std::string_view property);

  std::shared_ptr<const void> life;
  /// Its destruction was asked for and comes at the end of the frame.
  bool doomed = false;
  /// Its destruction has begun.
  bool ending = false;
  /// None until something moves it.
  mutable std::shared_ptr<Movements> movements;
};

/// Takes a __PRETTY_FUNCTION__ and names the type that it was made with.
[[noreturn]] void ThrowMissing(std::string_view function);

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
    if (life.expired()) ThrowMissing(__PRETTY_FUNCTION__);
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
