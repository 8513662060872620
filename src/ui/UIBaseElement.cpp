/*
 * Loads pictures and materials for interface elements, lays out stars and follows countdowns, and
 * undoes all this in OnDestroy. The picture setters turn a name or table row into a path and end
 * in LoadSprite, which loads through m_AbPathList and remembers the image. Each request takes a
 * ticket from its image, so that a late result cannot replace a newer one. Textures are the
 * exception: they have their own Loads and pass to the caller. Countdown callbacks go to the
 * player's timer manager, and their ids are kept here for unsubscribing.
 */
#include "ui/UIBaseElement.h"

#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/ItemTables.h"
#include "platform/render/Material.h"
#include "platform/ui/Image.h"
#include "ui/effects/MaterialsPath.h"

DESCRIBED_HERE(UIBaseElement)

std::string UIImagePath(const std::string& name) { return "Assets/ArtRes/UI/" + name + ".png"; }
std::string KVImagePath(const std::string& name) { return "Assets/ArtRes/KVUI/" + name + ".png"; }

// ---- Pictures by path
void UIBaseElement::LoadSprite(Ref<Image> image, std::string path, Slot<> onLoaded, bool evenIfDestroyed) {
    HOTFIX(LoadSprite, image, path, onLoaded, evenIfDestroyed);
    // Remembered so that OnDestroy can take the sprite off the image again.
    m_LoadedImageSet.insert(image);
    int ticket = image->Request();
    auto show = [image, ticket, onLoaded, evenIfDestroyed](const Ref<Sprite>& sprite) {
        // The image may have been destroyed while the picture was loading. The ticket lets it tell
        // this result from that of a later request.
        if (image) image->OnLoaded(ticket, sprite);
        // Does not depend on the ticket: the callback also runs for a request that a later one has
        // overtaken.
        if (image || evenIfDestroyed) onLoaded.Call();
    };
    m_AbPathList.Load<Sprite>(path, Slot<Ref<Sprite>>(this, show));
}

void UIBaseElement::SetImageSprite(Ref<Image> image, std::string path, bool full) {
    HOTFIX(SetImageSprite, image, path, full);
    // With `full` false, "Bag/Box" becomes "Assets/ArtRes/UI/Bag/Box.png"; the extension is added
    // too, so it must not be in the name.
    LoadSprite(image, full ? path : UIImagePath(path), {});
}

void UIBaseElement::SetImageSprite(Ref<Image> image, std::string path, Slot<> cb, bool full) {
    HOTFIX(SetImageSprite, image, path, cb, full);
    LoadSprite(image, full ? path : UIImagePath(path), cb);
}

void UIBaseElement::SetNewImageSprite(Ref<Image> image, std::string path, Slot<> cb, bool full) {
    HOTFIX(SetNewImageSprite, image, path, cb, full);
    LoadSprite(image, full ? path : KVImagePath(path), cb);
}

void UIBaseElement::SetKVImageSprite(Ref<Image> image, std::string path, bool full) {
    HOTFIX(SetKVImageSprite, image, path, full);
    LoadSprite(image, full ? path : KVImagePath(path), {});
}

void UIBaseElement::SetBgImageSprite(Ref<Image> image, std::string path, bool full) {
    HOTFIX(SetBgImageSprite, image, path, full);
    // These backgrounds are .jpg files, so KVImagePath, which appends .png, cannot be used.
    LoadSprite(image, full ? path : "Assets/ArtRes/KVUI/AllBigImg/HeroBg/" + path + ".jpg", {});
}

void UIBaseElement::SetCampImageSprite(Ref<Image> image, std::string path, bool full) {
    HOTFIX(SetCampImageSprite, image, path, full);
    LoadSprite(image, full ? path : KVImagePath("HeroBg/" + path), {});
}

void UIBaseElement::SetStrongerImageSprite(Ref<Image> image, std::string path, Slot<> cb, bool full) {
    HOTFIX(SetStrongerImageSprite, image, path, cb, full);
    // The last argument makes LoadSprite call cb even when the image is gone, for callers that
    // wait for it to continue.
    LoadSprite(image, full ? path : KVImagePath("StrongerText/" + path), cb, true);
}

void UIBaseElement::SetGroupCampt(Ref<Image> image, std::string path) {
    HOTFIX(SetGroupCampt, image, path);
    // Goes through the virtual method, so a subclass that overrides SetCampImageSprite changes
    // this one as well.
    SetCampImageSprite(image, path, false);
}

void UIBaseElement::SetImageMaterial(Ref<Image> image, std::string path) {
    HOTFIX(SetImageMaterial, image, path);
    if (!image) return;
    m_LoadedImageSet.insert(image);
    const int ticket = image->materialRequests.Request();  // requests may finish in another order while a bundle is being opened
    auto apply = [image, ticket](const Ref<Material>& material) {
        // If SetGrey(true) is quickly followed by SetGrey(false), the grey material has the older
        // ticket and is dropped even if it arrives last.
        if (image && image->materialRequests.IsLatest(ticket)) image->material = material;
    };
    m_AbPathList.Load<Material>(path, Slot<Ref<Material>>(this, apply));
}

void UIBaseElement::SetImageTexture(Ref<RawImage> image, std::string path, bool alpha, std::string cbPath,
                                    Slot<std::string, std::string> cb) {
    HOTFIX(SetImageTexture, image, path, alpha, cbPath, cb);
    int ticket = image->Request();
    // Shared with the callback below and not part of m_AbPathList, so OnDestroy does not release a
    // texture that has been handed over.
    auto loading = std::make_shared<Loads>();  // releases the texture if the image no longer exists
    auto show = [=](const Ref<Texture>& texture) {
        if (!image) return;
        // From here on the texture outlives `loading`, and releasing it is up to the caller.
        loading->KeepLoaded();
        // Called before the new texture is set, so the image has not yet been given it when cb
        // runs.
        cb.Call(path, cbPath);
        image->OnLoaded(ticket, texture);
        if (alpha) image->color.a = 1;
    };
    loading->Load<Texture>(path, Slot<Ref<Texture>>(this, show));
}

void UIBaseElement::SetGrey(Ref<Image> image, bool grey) {
    HOTFIX(SetGrey, image, grey);
    // Removing the grey sets another material and does not clear it, so a material that the image
    // had before is not restored.
    SetImageMaterial(image, grey ? MaterialsPath::GrayMatMask : MaterialsPath::ColoredMatMask);
}

// ---- Pictures by table row
void UIBaseElement::SetItemIcon(Ref<Image> image, int itemId) {
    HOTFIX(SetItemIcon, image, itemId);
    auto row = TableWrapper<ItemData>::Instance->GetData(itemId);
    SetImageSprite(image, row ? row->Icon : "", false);
}

void UIBaseElement::SetHeroHeadIcon(Ref<Image> image, int headId) {
    HOTFIX(SetHeroHeadIcon, image, headId);
    auto row = TableWrapper<HeroData>::Instance->GetData(headId);
    SetImageSprite(image, row ? row->HeroCard : "", false);
    image->SetEnabled(static_cast<bool>(row));  // an image without a picture would be drawn as a white square
}

void UIBaseElement::SetItemQuality(Ref<Image> bg, Ref<Image> frame, int quality) {
    HOTFIX(SetItemQuality, bg, frame, quality);
    SetItemBg(bg, quality);
    SetItemFram(frame, quality);
}

void UIBaseElement::SetItemBg(Ref<Image> image, int quality) {
    HOTFIX(SetItemBg, image, quality);
    // Without a row for this value the image keeps its current picture. The setters below that
    // test the row behave the same way.
    if (auto row = TableWrapper<ItemIconData>::Instance->GetData(quality)) SetImageSprite(image, row->ItemBgPath, true);
}

void UIBaseElement::SetItemFram(Ref<Image> image, int quality) {
    HOTFIX(SetItemFram, image, quality);
    if (auto row = TableWrapper<ItemIconData>::Instance->GetData(quality)) SetImageSprite(image, row->ItemFramPath, true);
}

void UIBaseElement::SetGroupIcon(Ref<Image> image, int GroupType) {
    HOTFIX(SetGroupIcon, image, GroupType);
    if (auto row = TableWrapper<GroupIconData>::Instance->GetData(GroupType)) SetImageSprite(image, row->GroupIconPath, true);
}

void UIBaseElement::SetProphetTreeGroupIcon(Ref<Image> image, int GroupType) {
    HOTFIX(SetProphetTreeGroupIcon, image, GroupType);
    if (auto row = TableWrapper<GroupIconData>::Instance->GetData(GroupType))
        SetImageSprite(image, row->ProphetTreeGroupIconPath, true);
}

void UIBaseElement::SetJobIcon(Ref<Image> image, int jobType) {
    HOTFIX(SetJobIcon, image, jobType);
    if (auto row = TableWrapper<JobIconData>::Instance->GetData(jobType)) SetImageSprite(image, row->JobIconPath, true);
}

void UIBaseElement::SetVIPIcon(Ref<Image> image, int VIP, bool recharge) {
    HOTFIX(SetVIPIcon, image, VIP, recharge);
    if (auto row = TableWrapper<VIPIconData>::Instance->GetData(VIP))
        SetImageSprite(image, recharge ? row->VIPIconRechargePath : row->VIPIconPath, true);
}

void UIBaseElement::SetHeroHeadFrameByStarLvl(Ref<Image> image, int starlvl) {
    HOTFIX(SetHeroHeadFrameByStarLvl, image, starlvl);
    if (auto row = TableWrapper<HeroStarData>::Instance->GetData(starlvl)) SetImageSprite(image, row->HeroHeadFramePath, false);
}

void UIBaseElement::SetHeroBigHeadFrameByStarLvl(Ref<Image> image, int starlvl) {
    HOTFIX(SetHeroBigHeadFrameByStarLvl, image, starlvl);
    // The "1" goes before the extension: a path "Frame/5" leads to
    // "Assets/ArtRes/UI/Frame/51.png".
    if (auto row = TableWrapper<HeroStarData>::Instance->GetData(starlvl))
        SetImageSprite(image, row->HeroHeadFramePath + "1", false);  // the large frame
}

// Level 5 gives 5, level 6 gives 1, level 9 gives 4, level 10 gives 1, and 0 or less gives 0. The
// result never exceeds 5, which SetHeroStarState needs for its table of start positions.
static int StarCount(int level) {
    if (level > 9) return 1;
    if (level > 5) return level - 5;
    return std::max(level, 0);
}

void UIBaseElement::SetHeroStarState(int iStarLv, float _initPos, float _delayDis, float _pos2, float _pos3, float _pos4,
                                     float _pos5, std::vector<Ref<Image>> _stars, bool _reduce) {
    HOTFIX(SetHeroStarState, iStarLv, _initPos, _delayDis, _pos2, _pos3, _pos4, _pos5, _stars, _reduce);
    int shown = StarCount(iStarLv);
    auto row = TableWrapper<HeroStarData>::Instance->GetData(iStarLv);
    // A level without stars needs no picture, so a missing row is an error only if stars were to
    // be shown.
    if (shown > 0 && !row) Log::Error("no star picture for level " + std::to_string(iStarLv));
    // Hides all stars. It also guarantees that `row` exists wherever the loop below reads its
    // path.
    if (!row) shown = 0;
    // The x position of the first star, by the number of stars.
    const float starts[] = {0, _initPos, _pos2, _pos3, _pos4, _pos5};
    for (int i = 0; i < static_cast<int>(_stars.size()); ++i) {
        Ref<Image> star = _stars.at(static_cast<std::size_t>(i));
        // Runs over all images, not just the visible ones, because a reused cell may still show
        // more stars from a higher level.
        star->SetEnabled(i < shown);
        if (i >= shown) continue;
        float step = static_cast<float>(i) * _delayDis;
        star->node().SetLocalPos({starts[shown] + (_reduce ? -step : step), 0, 0});
        // The size can be set only once the picture is there, hence in the callback.
        LoadSprite(star, KVImagePath(row->Path), Slot<>(this, [star] { star->NativeSize(); }));
    }
}

void UIBaseElement::ShowStarRow(int level, std::span<const Ref<Image>> stars) {
    HOTFIX(ShowStarRow, level, stars);
    // For level 3 the stars are at 25, 0 and -25, for level 2 at 13 and -12, so each row is
    // roughly centred on 0. Level 8 uses the positions of level 3, with the picture from its own
    // row.
    SetHeroStarState(level, 0, 25, 13, 25, 39, 50, {stars.begin(), stars.end()}, true);
}

// ---- Countdowns
void UIBaseElement::SetUITimer(std::int64_t id, TimerCallback cb) {
    HOTFIX(SetUITimer, id, cb);
    // Noted before the player is checked; OnDestroy later unsubscribes every id in this set.
    if (cb) m_TimerIdSet.insert(id);
    Ref<PlayerData> player = GameManager::PlayerData();
    if (!player) return;
    if (cb) player->m_TimerManager.SetTimer(id, cb);
    else player->m_TimerManager.Detach(id, *this);  // keeps the callback if another object has subscribed since
}

void UIBaseElement::ShowCountdown(std::int64_t id, Ref<Text> text, Slot<> onEnded, const std::string& format) {
    HOTFIX(ShowCountdown, id, text, onEnded, format);
    if (text) Utility::ShowTimeBySecond(0, format, text);  // shown until the server has sent the time
    // Remembers between updates whether time was left. It is shared because the lambda cannot
    // change its own captures and copies of it must see the same state.
    auto running = std::make_shared<bool>(false);
    auto update = [text, onEnded, format, running](std::int64_t seconds, std::int64_t) {
        if (text) Utility::ShowTimeBySecond(seconds, format, text);
        // Updates of 2, 1, 0, 0 call onEnded once, at the first 0; a countdown that begins with 0
        // never calls it. If time is added later, the next end is reported again.
        const bool wasRunning = std::exchange(*running, seconds > 0);
        // Does not depend on `text`, so the end is also reported if the text is missing or already
        // destroyed.
        if (wasRunning && seconds <= 0) onEnded.Call();
    };
    SetUITimer(id, {this, update});
}

void UIBaseElement::OnDestroy() {
    HOTFIX(OnDestroy);
    m_AbPathList.Clear();
    // The set is emptied before the loop, so nothing called from inside can change it during the
    // iteration. Images may outlive this object; they must let go of sprites and materials whose
    // loads have just been cleared.
    for (const Ref<Image>& image : std::exchange(m_LoadedImageSet, {})) {
        if (!image) continue;
        image->SetSprite({});
        image->material = {};
    }
    // The empty callback unsubscribes, but only where this object is still the subscriber; another
    // window that has taken over the countdown keeps it.
    for (std::int64_t id : std::exchange(m_TimerIdSet, {})) SetUITimer(id, {});
    // Comes last, so subclasses run their own cleanup when pictures and countdowns have already
    // been released.
    OnLateDestroy();
}
