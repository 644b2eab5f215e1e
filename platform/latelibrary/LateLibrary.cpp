#include "LateLibrary.h"

#include <cstdio>
#include <dlfcn.h>
#include <string>

LateLibrary::LateLibrary(const char* fileName)
    // By its path: under a sanitizer the search for a mere name doesn't know the program's folders.
    : m_handle(dlopen((std::string(LIBRARIES "/") + fileName).c_str(), RTLD_LAZY))
    , m_isUsable(m_handle)
{
    if (!m_handle)
        std::fprintf(stderr, "Can't load a library: %s\n", dlerror());
}

void* LateLibrary::findAddress(const char* name)
{
    void* address = m_handle ? dlsym(m_handle, name) : nullptr;
    m_isUsable = m_isUsable && address;
    return address;
}
