// Leaks of the software renderer, which the address sanitizer is to ignore. swrast never frees its last image. The newer
// libgallium leaks a little memory when it compiles a shader that is not yet in its cache in the home folder.
extern "C" const char* __lsan_default_suppressions();

extern "C" const char* __lsan_default_suppressions() { return "leak:swrast_dri.so\nleak:libgallium\n"; }

// Without this option the sanitizer crashes once in a few thousand runs: it mistakes the bytes before a library's thread-local
// storage for a pointer.
extern "C" const char* __asan_default_options();

extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
