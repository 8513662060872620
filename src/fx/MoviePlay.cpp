/*
 * Starts a video and keeps it playing until its end. Start enters the player in a map shared by
 * all instances, Update restarts the players in that map that are ready but not playing, and
 * Finish destroys the node.
 */
#include "fx/MoviePlay.h"

#include "hotpatch/Hotfix.h"
#include "platform/assets/Bundle.h"
#include "platform/assets/Memory.h"

STATIC_FIELDS(MoviePlay, videoPlayer)

void MoviePlay::Start() {
    HOTFIX(Start);
    node().KeepAcrossScenes();
    tex = BuiltIn::Load<Texture>("textPv");
    videoPlayer = node().GetOrAdd<VideoPlayer>();
    node().ToLast();
    videoPlayer->clip = mClip;
    videoPlayer->target = tex;
    videoPlayer->loop = false;
    videoPlayer->onEnd.Subscribe(this, &MoviePlay::Finish);
    _VideoUnitsStatus[videoPlayer] = true;
    videoPlayer->Play();
}

// Starts videos that were not ready before, and those that the device has stopped.
void MoviePlay::Update() {
    HOTFIX(Update);
    // Null players have to go first, as the loop below calls methods of the keys.
    std::erase_if(_VideoUnitsStatus, [](const auto& entry) { return !entry.first; });
    for (const auto& [player, shouldPlay] : _VideoUnitsStatus)
        if (shouldPlay && player->Prepared() && !player->Playing()) player->Play();
}

void MoviePlay::OnNotice(Notice notice, const Args& args) {
    HOTFIX(OnNotice, notice, args);
    // A notice without an argument counts as a pause, so it resumes nothing.
    const bool resumed = notice == Notice::ApplicationPause && !args.Get<bool>(0).value_or(true);
    if (resumed && videoPlayer && !videoPlayer->Playing()) videoPlayer->Play();
}

void MoviePlay::Finish() {
    HOTFIX(Finish);
    tex = {};
    node().Destroy();
    Memory::FreeUnused();
}
