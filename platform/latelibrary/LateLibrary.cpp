#include "LateLibrary.h"

#include <cstdio>
#include <dlfcn.h>

LateLibrary::LateLibrary(const char* fileName)
    : m_handle(dlopen(fileName, RTLD_LAZY))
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
