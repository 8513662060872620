#pragma once
#include <set>

#include "loading/LoadManager.h"
#include "platform/scene/Node.h"

struct Image;
struct RawImage;
struct Text;
struct Button;
struct Toggle;
struct Slider;
struct Scrollbar;
struct ScrollView;
struct LoopList;
struct ListRow;
struct Mask;
struct Dropdown;
struct InputField;
struct Shader;
struct ClipPlayer;
struct Particles;
struct Layout;
class UI_ItemCell;

// Base of windows and their items. Sets pictures by path or table row, lays out rows of stars and follows countdowns, and
// releases everything when the object is destroyed. A picture may arrive some frames later; if several are requested for the same
// element, the last one wins.
class UIBaseElement : public Component {
    FIELDS(UIBaseElement, Component)
    OPTIONAL_FIELDS(UIBaseElement, List_Object, List_RectTransform, List_ItemCell, List_Text, List_Image, List_RawImage,
                    List_Button, List_Toggle, List_Slider, List_Scrollbar, List_ScrollRect, List_ScrollMask, List_Dropdown,
                    List_InputField, List_Shader, List_Animations, List_ParticleSystems, List_LoopListView, List_LoopListViewItem)
public:
    using TimerCallback = Slot<std::int64_t, std::int64_t>;  // remaining seconds, id

    // With `full`, the path is complete. Otherwise it is relative to a folder that depends on the method.
    void SetImageSprite(Ref<Image> image, std::string path, bool full);
    void SetImageSprite(Ref<Image> image, std::string path, Slot<> cb, bool full);
    void SetNewImageSprite(Ref<Image> image, std::string path, Slot<> cb, bool full);
    void SetKVImageSprite(Ref<Image> image, std::string path, bool full);
    void SetBgImageSprite(Ref<Image> image, std::string path, bool full);
    virtual void SetCampImageSprite(Ref<Image> image, std::string path, bool full);
    void SetStrongerImageSprite(Ref<Image> image, std::string path, Slot<> cb, bool full);  // calls cb even if the image is gone
    void SetGroupCampt(Ref<Image> image, std::string path);
    void SetImageMaterial(Ref<Image> image, std::string path);
    // The caller has to release the texture. cb(path, cbPath) is called once it has arrived and replaces the texture at cbPath.
    void SetImageTexture(Ref<RawImage> image, std::string path, bool alpha, std::string cbPath,
                         Slot<std::string, std::string> cb);
    void SetGrey(Ref<Image> image, bool grey);

    void SetItemIcon(Ref<Image> image, int itemId);
    void SetHeroHeadIcon(Ref<Image> image, int headId);
    void SetItemQuality(Ref<Image> bg, Ref<Image> frame, int quality);
    void SetItemBg(Ref<Image> image, int quality);
    void SetItemFram(Ref<Image> image, int quality);
    void SetGroupIcon(Ref<Image> image, int GroupType);
    void SetProphetTreeGroupIcon(Ref<Image> image, int GroupType);
    void SetJobIcon(Ref<Image> image, int jobType);
    void SetVIPIcon(Ref<Image> image, int VIP, bool recharge);
    void SetHeroHeadFrameByStarLvl(Ref<Image> image, int starlvl);
    void SetHeroBigHeadFrameByStarLvl(Ref<Image> image, int starlvl);

    // Receives the updates of a countdown that is already running. An empty callback unsubscribes. Each countdown has only one
    // callback: a new one replaces that of another window, which then has to subscribe again.
    void SetUITimer(std::int64_t id, TimerCallback cb);
    // Writes the remaining time into `text` every second, as 00:00:00 in place of the "{0}" in `format`. `onEnded` is called once
    // when a running countdown reaches 0, but not if it is at 0 from the start: a window that requests new data in `onEnded`
    // would otherwise repeat the request forever.
    void ShowCountdown(std::int64_t id, Ref<Text> text, Slot<> onEnded = {}, const std::string& format = "{0}");

    // Levels 1 to 5 show that many stars, levels 6 to 9 show 1 to 4 stars of another picture, higher levels show one. _initPos,
    // _pos2 … _pos5 are the x positions of the first star in a row of 1 to 5. Each further star is placed _delayDis to the right,
    // or to the left with `_reduce`.
    void SetHeroStarState(int iStarLv, float _initPos, float _delayDis, float _pos2, float _pos3, float _pos4, float _pos5,
                          std::vector<Ref<Image>> _stars, bool _reduce);
    void ShowStarRow(int level, std::span<const Ref<Image>> stars);  // SetHeroStarState with the positions that most cells use

    virtual void OnLateDestroy() {}  // called at the end of OnDestroy
    virtual void OnInvoke() {}  // for patches; never called by the client

    void OnDestroy() override;

    // Child elements by type, for windows and items whose logic is in a patch.
    std::vector<Ref<Node>> List_Object;
    std::vector<Ref<Layout>> List_RectTransform;
    std::vector<Ref<UI_ItemCell>> List_ItemCell;
    std::vector<Ref<Text>> List_Text;
    std::vector<Ref<Image>> List_Image;
    std::vector<Ref<RawImage>> List_RawImage;
    std::vector<Ref<Button>> List_Button;
    std::vector<Ref<Toggle>> List_Toggle;
    std::vector<Ref<Slider>> List_Slider;
    std::vector<Ref<Scrollbar>> List_Scrollbar;
    std::vector<Ref<ScrollView>> List_ScrollRect;
    std::vector<Ref<Mask>> List_ScrollMask;
    std::vector<Ref<Dropdown>> List_Dropdown;
    std::vector<Ref<InputField>> List_InputField;
    std::vector<Ref<Shader>> List_Shader;
    std::vector<Ref<ClipPlayer>> List_Animations;
    std::vector<Ref<Particles>> List_ParticleSystems;
    std::vector<Ref<LoopList>> List_LoopListView;
    std::vector<Ref<ListRow>> List_LoopListViewItem;

protected:
    void LoadSprite(Ref<Image> image, std::string path, Slot<> onLoaded, bool evenIfDestroyed = false);

private:
    Loads m_AbPathList;
    std::set<Ref<Image>> m_LoadedImageSet;
    std::set<std::int64_t> m_TimerIdSet;
};
DESCRIBED_ELSEWHERE(UIBaseElement)

// Full paths of pictures in the client's two picture folders.
std::string UIImagePath(const std::string& name);  // "Assets/ArtRes/UI/…"
std::string KVImagePath(const std::string& name);  // "Assets/ArtRes/KVUI/…"
