#pragma once
#include <string>

// Runs the sample world's servers in this process, for this client only. `keptIn`: see SampleServers.
void StartOwnServers(const std::string& folder, const std::string& keptIn);
void EndOwnServers();
