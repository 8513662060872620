#pragma once
#include <map>
#include <string>
#include <vector>

// The contents of files, by full asset path: "Assets/ArtRes/UI/common/panel.png".
using Assets = std::map<std::string, std::string>;

struct Sample {
    Assets assets;  // packed into bundles that are named after their paths
    Assets scenes;  // all packed into one bundle
    Assets builtIn;  // available before any bundle is open, by plain names
};

// Reads the files of the sample world, and generates a template for each window that has none.
Sample CollectSample(const std::string& folder, const std::string& privateKey);

std::string GeneratedWindow(const std::string& className);
// Removes the generated templates of windows whose class the client does not have yet. If a template is missing, the client tells
// the player that the window cannot be opened.
void RemoveWindowsWithoutClass(Sample& sample, const std::string& sources);

// Adds a placeholder for each missing model, effect and background that tables or the client's sources refer to.
void AddMissingModels(Sample& sample, const std::string& sampleFolder, const std::string& sources);

// Draws a placeholder for each missing image that the sample world's files or the client's sources refer to.
void DrawMissingPictures(Sample& sample, const std::string& sampleFolder, const std::string& sources);

// Writes the bundles, the signed manifest, the version list and the built-in files.
void WriteBundles(const Sample& sample, const std::string& privateKey, const std::string& to);

// Ed25519 keys and signatures, as hexadecimal digits. PrivateKey creates the key file if it does not exist.
std::string PrivateKey(const std::string& file);
std::string PublicKey(const std::string& privateKey);
std::string Sign(const std::string& bytes, const std::string& privateKey);

// Returns the line of the first syntax error in an invalid JSON text.
int LineOfMistake(std::string_view json);

std::string ReadFile(const std::string& path);  // throws
void WriteFile(const std::string& path, const std::string& bytes);
std::vector<std::string> AssetPathsIn(const std::string& text);  // all paths of the form "Assets/…" in quotes
