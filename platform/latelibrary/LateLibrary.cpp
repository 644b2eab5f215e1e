#include "LateLibrary.h"

#include <cstdio>
#include <dlfcn.h>
#include <filesystem>

/// Beside the program, wherever it was moved.
static std::string pathOf(const char* fileName)
{
    std::error_code error;
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe", error);
    return program.parent_path().parent_path() / "lib" / fileName;
}

void* findLateAddress(const char* fileName, const char* function)
{
    // By its path: under a sanitizer the search for a mere name doesn't know the program's folders. It is never closed:
    // threads of the library may run until the end.
    void* library = dlopen(pathOf(fileName).c_str(), RTLD_LAZY);
    void* address = library ? dlsym(library, function) : nullptr;
    if (!address)
        std::fprintf(stderr, "Can't load a library: %s\n", dlerror());
    return address;
}
