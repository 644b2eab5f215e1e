#ifdef __SANITIZE_THREAD__

#include <dlfcn.h>
#include <sanitizer/tsan_interface.h>

/// Debian's Qt is built without the thread sanitizer, which therefore doesn't see that its mutexes order anything.
/// These stand before the functions of the same names in Qt, and say so.

template <class Function> static Function* behind(const char* name)
{
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

extern "C" {
void _ZN6QMutex4lockEv(void* mutex) // QMutex::lock()
{
    static auto* const lock = behind<void(void*)>(__func__);
    lock(mutex);
    __tsan_acquire(mutex);
}

bool _ZN6QMutex7tryLockEi(void* mutex, int timeout) // QMutex::tryLock(int)
{
    static auto* const tryLock = behind<bool(void*, int)>(__func__);
    const bool isLocked = tryLock(mutex, timeout);
    if (isLocked)
        __tsan_acquire(mutex);
    return isLocked;
}

void _ZN6QMutex6unlockEv(void* mutex) // QMutex::unlock()
{
    static auto* const unlock = behind<void(void*)>(__func__);
    __tsan_release(mutex);
    unlock(mutex);
}
}

#endif
