#pragma once

#include <cstdint>
#include <memory>

/// Pictures of the screen that the X server puts into memory of ours. It has a connection of its own: on the window's,
/// everything that the user does would wait for the megabytes to come through.
class SharedScreen
{
public:
    /// Null without an X server on this machine, and for screens whose pixels are not as below.
    static std::unique_ptr<SharedScreen> open();
    ~SharedScreen();
    SharedScreen(const SharedScreen&) = delete;
    SharedScreen& operator=(const SharedScreen&) = delete;

    /// Row by row, a pixel is 0xRRGGBB with a spare byte above. Good until the next call; null when the part doesn't
    /// lie on the screen.
    const uint32_t* read(int x, int y, int width, int height);

private:
    struct Connection;

    explicit SharedScreen(std::unique_ptr<Connection> connection);
    bool makeRoom(size_t bytes);
    void giveRoomBack();

    std::unique_ptr<Connection> m_connection;
    uint32_t m_segment = 0; ///< the server's name for the memory
    void* m_memory = nullptr;
    size_t m_size = 0; ///< bytes
};
