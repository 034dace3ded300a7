#pragma once

#include <map>

#include "kit/chapters/TutorialVisualElements.h"

namespace game {

/// Knows the id of a tutorial's element, perhaps only after a while.
class ATutorialIdCreator_core : public engine::Component {
public:
  virtual std::string GetTutorialID() const = 0;
  virtual bool IsObjectInitializated() const { return true; }
};

class TutorialIDCreatorConst_core : public ATutorialIdCreator_core {
public:
  std::string tutorialID;
  std::string GetTutorialID() const override { return tutorialID; }
};

/// Gives an element the id by which chapters find it.
class TutorialID_core : public engine::Component {
public:
  /// Every element that has an id now. The first one with an id keeps it.
  static std::map<std::string, engine::Ref<ATutorialVisualElement_core>, std::less<>> TutorialElements;

  engine::Ref<ATutorialVisualElement_core> element;
  engine::Ref<ATutorialIdCreator_core> tutorialIdCreator;

  /// For objects that are built before their ids are known. Does nothing once the id is given.
  void Setup(ATutorialVisualElement_core& element, ATutorialIdCreator_core& tutorialIdCreator);
  /// Gives the id now, if it is known.
  void Init();
  /// Answers whether it is.
  bool TryInit();
  std::string GetTutorialID();
  /// Also of inactive objects.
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
