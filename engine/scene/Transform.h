#pragma once

#include <cstdint>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <string_view>

namespace engine {

class Node;

/// Position, rotation and scale of a node, relative to its parent and, derived from that, in the world. Transforms with
/// other rules, such as rectangles with anchors, derive from it.
class Transform {
public:
  explicit Transform(Node& node) : node(node) {}
  virtual ~Transform() = default;
  Transform(const Transform&) = delete;
  Transform& operator=(const Transform&) = delete;

  Node& GetNode() const { return node; }
  /// The transform of the parent, or null for a root.
  Transform* Parent() const;

  const glm::vec3& LocalPosition() const { return localPosition; }
  const glm::quat& LocalRotation() const { return localRotation; }
  const glm::vec3& LocalScale() const { return localScale; }
  virtual void SetLocalPosition(const glm::vec3& position);
  void SetLocalRotation(const glm::quat& rotation);
  void SetLocalScale(const glm::vec3& scale);

  glm::vec3 Position() const;
  glm::quat Rotation() const;
  /// The scale in the world. The result is inexact where a parent is both rotated and scaled unevenly.
  glm::vec3 Scale() const;
  void SetPosition(const glm::vec3& position);
  void SetRotation(const glm::quat& rotation);

  const glm::mat4& ToWorld() const;
  /// A counter that changes whenever the node moves in the world. Compare it with an earlier value to see whether the
  /// node has moved since.
  uint32_t Moves() const;
  glm::vec3 PointToWorld(const glm::vec3& local) const;
  glm::vec3 PointFromWorld(const glm::vec3& world) const;

  /// Copies the local place of another transform of the same class.
  virtual void CopyPlace(const Transform& original);

  /// Called after the node got another parent. The local values are already relative to the new parent.
  virtual void ParentChanged() { MarkMoved(); }

protected:
  /// Marks the node and everything below it as moved in the world.
  void MarkMoved();
  /// Ends a running motion of this property of the node. To be called by setters.
  void endMotion(std::string_view property);
  /// Sets the local position without ending a motion of the position. For positions that follow from something else,
  /// such as the parent's size.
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
