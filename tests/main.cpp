#define DOCTEST_CONFIG_IMPLEMENT_WITH_MAIN
#include <doctest/doctest.h>

#ifdef __SANITIZE_ADDRESS__
/// Graphics drivers keep memory until the program ends. Once they are unloaded, that looks like leaks of our own.
extern "C" int dlclose(void*) { return 0; }
#endif
