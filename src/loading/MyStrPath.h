#pragma once
#include <map>
#include <string>

// A package may keep the content of one bundle in another: the built-in text "MyStrPath" tells which.
class MyStrPath {
public:
    static void Load();
    static std::string GetResTarPath(const std::string& strResSrcPath);  // itself, when nothing else is said

protected:  // for patches
    static inline std::map<std::string, std::string> m_SrcToTargetDic;
};
