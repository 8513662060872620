#pragma once
#include "loading/LoadManager.h"

// Base of components that show a picture on an object of the scene, such as the background of a fight. The picture stays loaded
// until the next one is shown.
class SceneTexture : public Component {
    FIELDS(SceneTexture, Component)
protected:
    Routine Show(Ref<Node> object, std::string path, std::string shader);  // no-op if the path is empty

private:
    std::string mLastLoadPath;
    Loads m_loads;
};
