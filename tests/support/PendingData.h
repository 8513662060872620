#pragma once

// Waits until all data that this process has sent to its own sockets has arrived, for one second at most. On a busy machine that
// can take longer than several frames of a test.
void WaitForPendingData();
