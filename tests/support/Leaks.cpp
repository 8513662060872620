// For the address checker: without a graphics card, the driver still holds its last picture when the program ends. A newer
// one, libgallium, loses a little when it computes a shader that its cache in the home folder lacks: the first time on each
// machine.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions() { return "leak:swrast_dri.so\nleak:libgallium\n"; }

// Once in some thousand times the checker takes what lies before a library's thread variables for their address, follows it, and
// dies of it.
extern "C" const char* __asan_default_options();
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
