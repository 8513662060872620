#pragma once
#include "platform/scene/Node.h"

struct Template;

// What many windows, handlers and the start of the game call.
class Global {
public:
    enum Language { ChineseSimplified, ChineseTraditional, English, Thai, XinJiang, Korean, Russian, Vietnamese, Indonesia, Max };
    static inline Language CurrLanguage = ChineseSimplified;
    static void GetLanguageSetting();  // the player's choice, at first the device's language
    static void StoreLanguageSetting(Language lang);
    static std::string GetLangTableExt();        // of the file with the texts
    static std::string GetRandomNameTableExt();  // of the file with the parts of names
    static std::string GetString(int id);        // a text of the current language; the id itself when it is missing

    // Replaces the file, whole or not at all, and makes its folder. A failure is told to the player.
    static bool SaveFile(const std::string& path, std::string_view bytes);
    static Ref<Node> AddChildUI(const Ref<Node>& parent, const Ref<Template>& what);
};
