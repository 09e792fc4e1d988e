extern "C" const char* __asan_default_options();

// What the address sanitizer of each program goes by, unless ASAN_OPTIONS says otherwise.
const char* __asan_default_options() {
    // It guesses where a thread's variables lie, and takes the header of a block of memory for them now and then: the
    // search for leaks then ends with "Tracer caught signal 11". That search finds them without the guess, too.
    return "intercept_tls_get_addr=0";
}
