#pragma once
#include "ui/UIBaseForm.h"

// Shows a title and a text. A tap outside closes the window.
class TitleContentTip : public UIBaseForm {
    FIELDS(TitleContentTip, UIBaseForm, mTitle, mContent)
public:
    static inline Ref<TitleContentTip> mInstance;
    static void ShowTip(std::string _title, std::string _content);

    void SetItem(std::string _title, std::string _content);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    Ref<Text> mTitle, mContent;
};

// The same with a picture, for descriptions that are visible while an element is pressed. Arguments: 0, title, text, picture.
class TitleContentIconTip : public UIBaseForm {
    FIELDS(TitleContentIconTip, UIBaseForm, mTitle, mContent, mIcon)
public:
    static inline Ref<TitleContentIconTip> mInstance;
    // Fills the window, but does not open it. No-op unless the window is loaded.
    static void ShowTip(std::string _title, std::string _content, std::string _iconPath);

    void SetItem(std::string _title, std::string _content, std::string _iconPath);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;  // with any argument, closes the window

private:
    Ref<Text> mTitle, mContent;
    Ref<Image> mIcon;
};
