#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

struct Movements;
class Scene;

/// Base of nodes and components. A Ref notices when its object has been destroyed.
class Object {
public:
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object() = default;

  virtual Scene& GetScene() const = 0;
  /// A text for the log that says what the object is and where it stands.
  virtual std::string Describe() const = 0;

  /// Whether the object has been destroyed. Its memory is kept until the end of the frame.
  bool IsGone() const { return !life; }

protected:
  Object() : life(std::make_shared<char>()) {}

  /// Ends a running motion of the property. To be called by each setter of a property that motions can change.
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
  /// Whether the object will be destroyed at the end of the frame.
  bool doomed = false;
  /// Whether the destruction of the object has begun.
  bool ending = false;
  /// The motions that change the object; null before the first one.
  mutable std::shared_ptr<Movements> movements;
};

/// Throws an error that names the type of a missing object. `function` is a __PRETTY_FUNCTION__ that contains this
/// type.
[[noreturn]] void ThrowMissing(std::string_view function);

/// A weak reference to a node, a component or an interface of one. The Ref is empty once its object is destroyed; using
/// an empty Ref throws.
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

/// Wraps a callback so that it does nothing once the owner is destroyed. Use it for every callback that is kept and
/// called later.
template <typename Call>
auto BoundTo(Object& owner, Call call) {
  return [owner = Ref<Object>(owner), call = std::move(call)](auto&&... arguments) {
    using Result = decltype(call(std::forward<decltype(arguments)>(arguments)...));
    if (owner) return call(std::forward<decltype(arguments)>(arguments)...);
    if constexpr (!std::is_void_v<Result>) return Result();
  };
}

}  // namespace engine
