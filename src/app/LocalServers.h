#pragma once
#include <string>

// Runs the sample world's servers in this process, for this client only. `saveFolder`: see SampleServers.
void StartLocalServers(const std::string& folder, const std::string& saveFolder);
void StopLocalServers();
