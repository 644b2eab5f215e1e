#pragma once

/// A library that the program loads when it first needs it, because it brings dozens of others along: to load them all
/// would take as long as the rest of the start. Derive a class that names the functions in use:
///
///     struct Aubio : LateLibrary
///     {
///         Aubio() : LateLibrary("libaubio-late.so") {}
///         LATE_FUNCTION(new_aubio_tempo);
///     };
///
/// `ravelin_late_library` in this folder's CMakeLists.txt makes the file of that name.
class LateLibrary
{
public:
    /// False when it can't be loaded, or lacks one of the functions: then none may be called.
    bool isUsable() const { return m_isUsable; }

protected:
    explicit LateLibrary(const char* fileName);

    template <typename Function> Function find(const char* name)
    {
        return reinterpret_cast<Function>(findAddress(name));
    }

private:
    void* findAddress(const char* name);

    void* m_handle; ///< never closed: threads of the library may run until the end
    bool m_isUsable;
};

/// A member that is called like the C function of that name.
#define LATE_FUNCTION(name) const decltype(&::name) name = find<decltype(&::name)>(#name)
