#pragma once
#include "ui/UIBaseForm.h"

struct Canvas;

// The help window, with a title and a longer text. Its arguments are either the id of the text, or 1 and the text itself, or any
// number, the id of the title and the text itself.
class HelpTips : public UIBaseForm {
    FIELDS(HelpTips, UIBaseForm, m_TextDes, m_titleDesc, m_CloseBtn)
    OPTIONAL_FIELDS(HelpTips, m_MainObj, showCan)
public:
    static inline Ref<HelpTips> mInstance;

    void ShowHelpTips(int err, int title);
    void SetContent(std::string str, std::string titleDesc);

    void OnAwake() override;
    void Start() override;
    void OnInitedData(const Args& data) override;

private:
    void CloseBtnClick();

    Ref<Text> m_TextDes, m_titleDesc;
    Ref<Node> m_MainObj;
    Ref<Button> m_CloseBtn;
    Ref<Canvas> showCan;
};
