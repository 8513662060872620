#pragma once
#include <map>
#include <string>

// A package may store the content of one bundle in another. This class reads the mapping from the built-in text "MyStrPath".
class MyStrPath {
public:
    static void Load();
    static std::string GetResTarPath(const std::string& strResSrcPath);  // returns the name itself if it is not mapped

protected:  // for patches
    static inline std::map<std::string, std::string> m_SrcToTargetDic;
};
