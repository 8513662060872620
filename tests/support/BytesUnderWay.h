#pragma once

// Waits until all that this program has sent to itself has arrived: on a busy machine that may take longer than many of a test's
// frames.
void AwaitBytesUnderWay();
