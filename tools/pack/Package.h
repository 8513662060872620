#pragma once
#include <map>
#include <string>
#include <vector>

// What goes into the package, by full asset path: "Assets/ArtRes/UI/common/panel.png".
using Assets = std::map<std::string, std::string>;

struct Sample {
    Assets assets;  // into bundles, by their names
    Assets scenes;  // all into one
    Assets builtIn;  // read by plain name
};
// The files of the sample world, and one generated template for each window that has none.
Sample CollectSample(const std::string& folder, const std::string& privateKey);

std::string GeneratedWindow(const std::string& className);
// Without those whose class the client does not have yet: it tells the player so.
void DropWindowsToCome(Sample& sample, const std::string& sources);

// A stand-in for each model, effect and background that tables or the client's sources name and no file provides.
void AddMissingModels(Sample& sample, const std::string& sampleFolder, const std::string& sources);

// Draws each picture that tables, templates or the client's sources name and no file provides.
void DrawMissingPictures(Sample& sample, const std::string& sampleFolder, const std::string& sources);

// Bundles, manifest and version list.
void WriteBundles(const Sample& sample, const std::string& privateKey, const std::string& to);

// Ed25519, as hexadecimal digits. The private key is made on first use.
std::string PrivateKey(const std::string& file);
std::string PublicKey(const std::string& privateKey);
std::string Sign(const std::string& bytes, const std::string& privateKey);

// In a text that cannot be parsed: the line behind which nothing fits any more.
int LineOfMistake(std::string_view json);

std::string ReadFile(const std::string& path);  // throws
void WriteFile(const std::string& path, const std::string& bytes);
std::vector<std::string> AssetPathsIn(const std::string& text);  // every "Assets/…" that stands in quotes
