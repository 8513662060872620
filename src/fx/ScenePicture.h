#pragma once
#include "loading/LoadManager.h"

// Puts a picture on an object of the scene, as behind a fight or the login, and holds it until the next.
class ScenePicture : public Component {
    FIELDS(ScenePicture, Component)
protected:
    Routine Show(Ref<Node> object, std::string path, std::string shader);  // without a path the object stays as it is

private:
    std::string mLastLoadPath;
    Loads m_loads;
};
