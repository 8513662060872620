#include <zip.h>

#include <cstdio>
#include <filesystem>
#include <memory>
#include <set>
#include <stdexcept>

#include "Package.h"
#include "loading/BundleName.h"
#include "platform/assets/Manifest.h"

// Returns true for compressed formats. Compressing them again would only cost time.
static bool IsCompressed(const std::string& path) {
    const std::string kind = std::filesystem::path(path).extension().string();
    return kind == ".png" || kind == ".jpg" || kind == ".ogg" || kind == ".mp4";
}

// Creates a zip file. The same assets always give the same bytes, so that the version of a bundle changes only with its content.
static std::string Zip(const Assets& assets) {
    zip_error_t error;
    zip_error_init(&error);
    zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, &error);  // writes to memory
    zip_t* zip = target ? zip_open_from_source(target, ZIP_TRUNCATE, &error) : nullptr;
    if (!zip) throw std::runtime_error(zip_error_strerror(&error));
    zip_source_keep(target);
    for (const auto& [path, bytes] : assets) {
        // With ZIP_FL_ENC_UTF_8 newer versions of libzip flag ASCII names, too: players would have to download all bundles again.
        zip_int64_t index =
            zip_file_add(zip, path.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), ZIP_FL_ENC_GUESS);
        if (index < 0) throw std::runtime_error(path + ": " + zip_strerror(zip));
        zip_file_set_dostime(zip, static_cast<zip_uint64_t>(index), 0, 0x21, 0);  // 1 January 1980
        if (IsCompressed(path)) zip_set_file_compression(zip, static_cast<zip_uint64_t>(index), ZIP_CM_STORE, 0);
    }
    if (zip_close(zip) != 0) throw std::runtime_error(zip_strerror(zip));

    zip_source_open(target);
    zip_source_seek(target, 0, SEEK_END);
    std::string file(static_cast<std::size_t>(zip_source_tell(target)), '\0');
    zip_source_seek(target, 0, SEEK_SET);
    zip_source_read(target, file.data(), file.size());
    zip_source_close(target);
    zip_source_free(target);
    return file;
}

std::vector<std::string> AssetPathsIn(const std::string& text) {
    std::vector<std::string> paths;
    for (std::size_t quote = 0; (quote = text.find("\"Assets/", quote)) != text.npos;) {
        const std::size_t start = quote + 1;
        const std::size_t closingQuote = std::min(text.find('"', start), text.size());
        const std::size_t end = std::min(text.find('#', start), closingQuote);  // "….glb#torso" is a part of the file "….glb"
        paths.push_back(text.substr(start, end - start));
        quote = closingQuote;
    }
    return paths;
}

static const std::string kScenes = "scenes";

// Returns the assets of each bundle.
static std::map<std::string, Assets> IntoBundles(const Sample& sample) {
    std::map<std::string, Assets> bundles;
    for (const auto& [path, bytes] : sample.assets) bundles[LowerCase(BundleNameOf(path))][path] = bytes;
    if (!sample.scenes.empty()) bundles[kScenes] = sample.scenes;
    // Each bundle is a file, so its name cannot also be the folder of other bundles.
    for (auto bundle = bundles.begin(); bundle != bundles.end();) {
        const auto& [name, assets] = *bundle;
        const auto below = bundles.lower_bound(name + "/");
        if (name.empty() || (below != bundles.end() && below->first.starts_with(name + "/"))) {
            std::fprintf(stderr, "pack: %s is left out: its bundle would be the folder of other bundles\n",
                         assets.begin()->first.c_str());
            bundle = bundles.erase(bundle);
        } else ++bundle;
    }
    return bundles;
}

// Returns the other bundles that have to be open to use this one.
static std::vector<std::string> Needs(const std::string& name, const Assets& bundle, const std::map<std::string, Assets>& all) {
    std::set<std::string> needs;
    for (const auto& [path, bytes] : bundle) {
        if (!path.ends_with(".prefab") && !path.ends_with(".mat")) continue;
        for (const std::string& used : AssetPathsIn(bytes)) {
            std::string other = LowerCase(BundleNameOf(used));
            auto found = all.find(other);
            if (found == all.end() || !found->second.contains(used))
                std::fprintf(stderr, "pack: %s: there is no asset %s\n", path.c_str(), used.c_str());
            else if (other != name) needs.insert(other);
        }
    }
    return {needs.begin(), needs.end()};
}

void WriteBundles(const Sample& sample, const std::string& privateKey, const std::string& to) {
    std::map<std::string, Assets> bundles = IntoBundles(sample);
    Manifest manifest;
    std::string versions;  // rows of the version list, with the hash of each bundle
    for (const auto& [name, assets] : bundles) {
        const std::string file = Zip(assets);
        const std::string hash = Hash128(file).Text();
        WriteFile(to + "/" + name, file);
        manifest.bundles.push_back({name, hash, Needs(name, assets, bundles)});
        versions += (versions.empty() ? "" : ",") + ("{\"_name\":\"" + name + "\",\"_md5\":\"" + hash + "\"}");
    }
    const std::string list = manifest.Print();
    WriteFile(to + "/ab", Zip({{Manifest::fileName, list}, {Manifest::signatureFile, Sign(list, privateKey)}}));
    WriteFile(to + "/tvqVer", "{\"tvq\":[" + versions + "]}");
    WriteFile(to + "/builtin", Zip(sample.builtIn));
}
