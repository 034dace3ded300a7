#pragma once

#include <cstdint>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <string_view>

namespace engine {

class Node;

/// Where a node stands: position, rotation and scale within its parent, and from these within the world.
/// Rooms that place nodes by other rules (rectangles with anchors) derive from it.
class Transform {
public:
  explicit Transform(Node& node) : node(node) {}
  virtual ~Transform() = default;
  Transform(const Transform&) = delete;
  Transform& operator=(const Transform&) = delete;

  Node& GetNode() const { return node; }
  /// That of the parent, none for a root.
  Transform* Parent() const;

  const glm::vec3& LocalPosition() const { return localPosition; }
  const glm::quat& LocalRotation() const { return localRotation; }
  const glm::vec3& LocalScale() const { return localScale; }
  virtual void SetLocalPosition(const glm::vec3& position);
  void SetLocalRotation(const glm::quat& rotation);
  void SetLocalScale(const glm::vec3& scale);

  glm::vec3 Position() const;
  glm::quat Rotation() const;
  /// Exact unless a parent is rotated and scaled unevenly.
  glm::vec3 Scale() const;
  void SetPosition(const glm::vec3& position);
  void SetRotation(const glm::quat& rotation);

  const glm::mat4& ToWorld() const;
  /// Another number whenever the node has moved in the world: who keeps the last one sees whether it has moved since.
  uint32_t Moves() const;
  glm::vec3 PointToWorld(const glm::vec3& local) const;
  glm::vec3 PointFromWorld(const glm::vec3& world) const;

  /// Stands as the original does, whose transform is of the same class.
  virtual void CopyPlace(const Transform& original);

  /// Called when the node has another parent. The local values are those that hold there.
  virtual void ParentChanged() { MarkMoved(); }

protected:
  /// Everything at and below the node has moved in the world.
  void MarkMoved();
  /// For setters: a motion of that property of the node ends.
  void endMotion(std::string_view property);
  /// SetLocalPosition for whoever follows from something else, such as a parent.
  void placeAt(const glm::vec3& position);

private:
  friend class Node;

  Node& node;
  glm::vec3 localPosition{0};
  glm::quat localRotation{1, 0, 0, 0};
  glm::vec3 localScale{1};
  mutable glm::mat4 toWorld{1};
  mutable uint32_t moves = 0;
  mutable bool moved = true;
};

}  // namespace engine
