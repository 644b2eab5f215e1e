#ifdef __SANITIZE_ADDRESS__

extern "C" const char* __lsan_default_options()
{
    return "suppressions=" SUPPRESSIONS "/address.supp";
}

#endif

#ifdef __SANITIZE_THREAD__

#include <QObject>

#include <dlfcn.h>
#include <functional>
#include <sanitizer/tsan_interface.h>

/// Of libraries that are built without it, the sanitizer sees calls like `memcpy` but not the locks around them. So it
/// passes these calls by. To silence a whole library would silence us too: Qt stands in the stack of nearly all we do.
extern "C" const char* __tsan_default_options()
{
    return "ignore_interceptors_accesses=1:suppressions=" SUPPRESSIONS "/thread.supp";
}

/// Debian's Qt is built without the thread sanitizer, which therefore doesn't see that its mutexes, semaphores, queued
/// calls and thread pools order anything. These stand before the functions of the same names in Qt, and say so.

template <class Function> static Function* behind(const char* name)
{
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

struct PooledJob
{
    __attribute__((no_sanitize_thread)) void operator()() const
    {
        __tsan_acquire(pool);
        job();
        __tsan_release(pool); // a pool of one thread keeps its jobs in order, whichever thread that is
    }

    void* pool;
    std::function<void()> job;
};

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

void _ZN10QSemaphore7acquireEi(void* semaphore, int count) // QSemaphore::acquire(int)
{
    static auto* const acquire = behind<void(void*, int)>(__func__);
    acquire(semaphore, count);
    __tsan_acquire(semaphore);
}

void _ZN10QSemaphore7releaseEi(void* semaphore, int count) // QSemaphore::release(int)
{
    static auto* const release = behind<void(void*, int)>(__func__);
    __tsan_release(semaphore);
    release(semaphore, count);
}

// QMetaObject::invokeMethod with a function
bool _ZN11QMetaObject16invokeMethodImplEP7QObjectPN9QtPrivate15QSlotObjectBaseEN2Qt14ConnectionTypeEPv(
    QObject* receiver, void* call, int type, void* result)
{
    static auto* const invoke = behind<bool(QObject*, void*, int, void*)>(__func__);
    __tsan_release(receiver);
    return invoke(receiver, call, type, result);
}

// QThreadPool::start with a function
void _ZN11QThreadPool5startESt8functionIFvvEEi(void* pool, std::function<void()> job, int priority)
{
    static auto* const start = behind<void(void*, std::function<void()>, int)>(__func__);
    std::function<void()> ordered = PooledJob{pool, std::move(job)};
    __tsan_release(pool);
    start(pool, std::move(ordered), priority);
}
}

static bool receiveQueuedCall(void** receiverAndEvent)
{
    __tsan_acquire(receiverAndEvent[0]);
    return false;
}

static const bool s_isListening = QInternal::registerCallback(QInternal::EventNotifyCallback, receiveQueuedCall);

#endif
