#pragma once
#include "ui/UIBaseForm.h"

// A title over a text; a tap beside it closes it.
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

// The same with a picture, shown while something is pressed. Arguments: 0, title, text, picture.
class TitleContentIconTip : public UIBaseForm {
    FIELDS(TitleContentIconTip, UIBaseForm, mTitle, mContent, mIcon)
public:
    static inline Ref<TitleContentIconTip> mInstance;
    static void ShowTip(std::string _title, std::string _content, std::string _iconPath);  // while it is open

    void SetItem(std::string _title, std::string _content, std::string _iconPath);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;

private:
    Ref<Text> mTitle, mContent;
    Ref<Image> mIcon;
};
