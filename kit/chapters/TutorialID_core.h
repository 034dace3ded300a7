#pragma once

#include <map>

#include "kit/chapters/TutorialVisualElements.h"

namespace game {

/// Provides the id of an element for TutorialID_core. The id may become known later, when IsObjectInitializated returns
/// true.
class ATutorialIdCreator_core : public engine::Component {
public:
  virtual std::string GetTutorialID() const = 0;
  virtual bool IsObjectInitializated() const { return true; }  // Misspelt: IsObjectInitialized.
};

class TutorialIDCreatorConst_core : public ATutorialIdCreator_core {
public:
  std::string tutorialID;
  std::string GetTutorialID() const override { return tutorialID; }
};

/// Registers a visual element under an id, by which the chapters of a tutorial find it.
class TutorialID_core : public engine::Component {
public:
  /// All registered elements by their ids. A second element with the same id isn't registered.
  static std::map<std::string, engine::Ref<ATutorialVisualElement_core>, std::less<>> TutorialElements;

  engine::Ref<ATutorialVisualElement_core> element;
  engine::Ref<ATutorialIdCreator_core> tutorialIdCreator;

  /// Sets the element and the object that provides its id, for objects that are built before their ids are known. Does
  /// nothing after the registration.
  void Setup(ATutorialVisualElement_core& element, ATutorialIdCreator_core& tutorialIdCreator);
  /// Registers the element, if its id is known.
  void Init();
  /// Calls Init, and returns whether the id is known.
  bool TryInit();
  std::string GetTutorialID();
  /// Calls Init for all TutorialID_core below a node, also for inactive ones.
  static void InitializeTutorialIDs(const engine::Node& parent);

protected:
  void OnCreated() override { Init(); }
  void OnStarted() override;
  void OnDestroyed() override;

private:
  bool isIdKnown() const { return tutorialIdCreator && tutorialIdCreator->IsObjectInitializated(); }

  std::string tutorialID;
  bool initialized = false;
};

}  // namespace game
