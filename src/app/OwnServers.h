#pragma once
#include <string>

// The sample world's servers, played by this client for itself. `keptIn`: see SampleServers.
void StartOwnServers(const std::string& folder, const std::string& keptIn);
void EndOwnServers();
