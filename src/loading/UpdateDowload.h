#pragma once
#include "platform/assets/Manifest.h"
#include "platform/http/HttpGet.h"
#include "platform/scene/Component.h"

struct UpdateAB {  // a bundle to download
    std::string m_name, m_md5;
    HttpGet m_www;
};

// Updates the client's bundles before the login. Downloads the server's manifest, then each bundle whose version differs from
// that on the device, four at a time. Never installs damaged files.
class UpdateDowload : public Component {
    FIELDS(UpdateDowload, Component)
public:
    // Ends when everything is up to date. If a file repeatedly fails, the player is asked before the next attempt. The version is
    // added to the URLs unless it is 0.
    Routine StartDowload(std::string url, int version);

    // Results for the launch sequence:
    int m_UpdateCount = 0;  // number of downloaded bundles
    bool m_NeedCheckChangeServer = false;  // bundles were downloaded or withdrawn, so the launch server's address may be new
    bool m_UpdateLoginPanel = false;  // the login window, which is being shown, is among them

    std::string geturl(const std::string& abname) const;
    void Update() override;

private:
    static constexpr int maxWWWCount = 4;
    // Returns false if the file is damaged or cannot be saved.
    using ContentHandler = std::function<bool(const std::string& body)>;

    Routine TryUpdate();
    void InstallManifest(Ref<Manifest> manifest, const std::string& body);
    Routine DownloadBundles();
    Routine DownloadNext();
    Routine Fetch(UpdateAB* file, ContentHandler handler);
    void ReportFailure(const UpdateAB& file);
    bool SaveBundle(const UpdateAB& bundle, const std::string& body);
    void FindOutdated(const Manifest& manifest);
    void MarkChanged(const std::string& bundle);

    std::string m_url;
    int m_version = 0;
    std::vector<UpdateAB> m_updateList;
    std::size_t m_curindex = 0;  // index of the next bundle to download
    std::size_t m_finishCount = 0;  // number of bundles that have been saved
    int m_errorTextId = 0;  // of the last problem; 0: none
    std::string m_failedFile;
    float m_curProgress = 0;  // the progress shown, which never decreases
};
