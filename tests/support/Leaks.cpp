// For the address checker: without a graphics card, the driver still holds its last picture when the program ends.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions() { return "leak:swrast_dri.so\n"; }
