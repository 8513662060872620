#pragma once
#include "platform/assets/Manifest.h"
#include "platform/http/HttpGet.h"
#include "platform/scene/Component.h"

struct UpdateAB {  // a bundle to download
    std::string m_name, m_md5;
    HttpGet m_www;
};

// Brings the client's bundles up to date before the login: fetches the server's manifest, then each bundle of which this
// device has another version, four at a time. What is damaged on its way is never installed.
class UpdateDowload : public Component {
    FIELDS(UpdateDowload, Component)
public:
    // Ends when everything is there; the player is asked before it tries for ever. Version 0: the addresses carry none.
    Routine StartDowload(std::string url, int version);

    // For the launch sequence, afterwards.
    int m_UpdateCount = 0;  // bundles that were downloaded
    bool m_NeedCheckChangeServer = false;  // any was, or was withdrawn: the address of the launch server may be another
    bool m_UpdateLoginPanel = false;  // among them the login window, which is on the screen

    std::string geturl(const std::string& abname) const;
    void Update() override;

private:
    static constexpr int maxWWWCount = 4;
    using Take = std::function<bool(const std::string& body)>;  // false: it is damaged, or cannot be kept

    Routine UpdateOnce();
    Routine DownloadBundles();
    Routine DownloadNext();
    Routine Fetch(UpdateAB* file, Take take);
    bool SaveBundle(const UpdateAB& bundle, const std::string& body);
    void FindChanged(const Manifest& manifest);
    void NoteChange(const std::string& bundle);

    std::string m_url;
    int m_version = 0;
    std::vector<UpdateAB> m_updateList;
    std::size_t m_curindex = 0, m_finishCount = 0;
    int m_problem = 0;  // the text that tells the player what went wrong
    std::string m_missing;  // the file that could not be had
    float m_curProgress = 0;  // what is shown never goes back
};
