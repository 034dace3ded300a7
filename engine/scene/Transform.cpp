/*
 * Keeps each node's local place and derives its world matrix only when someone asks for it.
 * Setters end a running motion of their property, then store the value and call MarkMoved, which
 * flags the node and its descendants. ToWorld rebuilds a flagged matrix, with the parents' first.
 * Both rest on one rule: below a flagged node, everything is flagged, so an unflagged node has
 * only unflagged ancestors.
 */
#include "engine/scene/Transform.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"

namespace engine {

Transform* Transform::Parent() const {
  const Node* parent = node.Parent();
  return parent ? &parent->GetTransform() : nullptr;
}

void Transform::SetLocalPosition(const glm::vec3& position) {
  endMotion("position");
  placeAt(position);
}

void Transform::placeAt(const glm::vec3& position) {
  // An equal value leaves the matrices and the scene's revision alone.
  if (localPosition == position) return;
  localPosition = position;
  MarkMoved();
}

void Transform::SetLocalRotation(const glm::quat& rotation) {
  endMotion("rotation");
  if (localRotation == rotation) return;
  localRotation = rotation;
  MarkMoved();
}

void Transform::SetLocalScale(const glm::vec3& scale) {
  endMotion("scale");
  if (localScale == scale) return;
  localScale = scale;
  MarkMoved();
}

glm::vec3 Transform::Position() const {
  return ToWorld()[3];
}

glm::quat Transform::Rotation() const {
  const Transform* parent = Parent();
  return parent ? parent->Rotation() * localRotation : localRotation;
}

glm::vec3 Transform::Scale() const {
  const Transform* parent = Parent();
  return parent ? parent->Scale() * localScale : localScale;
}

void Transform::SetPosition(const glm::vec3& position) {
  const Transform* parent = Parent();
  // A parent at x = 10 with a scale of 2 turns a world x of 16 into a local x of (16 - 10) / 2 =
  // 3.
  SetLocalPosition(parent ? parent->PointFromWorld(position) : position);
}

void Transform::SetRotation(const glm::quat& rotation) {
  const Transform* parent = Parent();
  // Solves parent * local = rotation for local. The inverse has to stand on the left, since
  // products of quaternions don't commute.
  SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * rotation : rotation);
}

const glm::mat4& Transform::ToWorld() const {
  if (moved) {
    toWorld = glm::translate(glm::mat4(1), localPosition) * glm::mat4_cast(localRotation);
    toWorld = glm::scale(toWorld, localScale);
    if (const Transform* parent = Parent()) toWorld = parent->ToWorld() * toWorld;
    moved = false;
    ++moves;
  }
  return toWorld;
}

uint32_t Transform::Moves() const {
  // The counter grows only when a matrix is rebuilt, so a pending move has to be worked out first.
  // Several moves without a rebuild between them count as one.
  ToWorld();
  return moves;
}

glm::vec3 Transform::PointToWorld(const glm::vec3& local) const {
  return ToWorld() * glm::vec4(local, 1);
}

glm::vec3 Transform::PointFromWorld(const glm::vec3& world) const {
  // With a scale of 0, every point of the world maps to the centre.
  if (glm::determinant(ToWorld()) == 0) return glm::vec3(0);
  return glm::inverse(ToWorld()) * glm::vec4(world, 1);
}

void Transform::CopyPlace(const Transform& original) {
  SetLocalPosition(original.localPosition);
  SetLocalRotation(original.localRotation);
  SetLocalScale(original.localScale);
}

void Transform::endMotion(std::string_view property) {
  node.endMotion(property);
}

void Transform::MarkMoved() {
  // A node that is already marked needs no walk: everything below it is marked, too.
  if (moved) return;
  moved = true;
  if (node.IsActive()) node.GetScene().MarkChanged();
  for (int index = 0; index < node.ChildCount(); ++index) node.Child(index).GetTransform().MarkMoved();
}

}  // namespace engine
