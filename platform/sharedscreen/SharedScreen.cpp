#include "SharedScreen.h"

#include <cstdlib>
#include <sys/ipc.h>
#include <sys/shm.h>
#include <xcb/shm.h>
#include <xcb/xcb.h>

static constexpr int ColourDepth = 24;
static constexpr uint32_t AllPlanes = ~0u;

/// What the C interface hands out with malloc.
template <class T> using Reply = std::unique_ptr<T, decltype(&std::free)>;

template <class T> static Reply<T> take(T* reply)
{
    return {reply, &std::free};
}

struct SharedScreen::Connection
{
    ~Connection() { xcb_disconnect(server); }

    xcb_connection_t* server = nullptr;
    xcb_window_t root = 0;
};

static const xcb_screen_t* screenOf(xcb_connection_t* server, int number)
{
    xcb_screen_iterator_t screens = xcb_setup_roots_iterator(xcb_get_setup(server));
    for (; number > 0 && screens.rem > 1; number--)
        xcb_screen_next(&screens);
    return screens.data;
}

std::unique_ptr<SharedScreen> SharedScreen::open()
{
    int number = 0;
    auto connection = std::make_unique<Connection>();
    connection->server = xcb_connect(nullptr, &number);
    if (xcb_connection_has_error(connection->server) != 0)
        return nullptr;
    const auto* sharing = xcb_get_extension_data(connection->server, &xcb_shm_id);
    const xcb_screen_t* screen = screenOf(connection->server, number);
    const bool isPlain = screen->root_depth == ColourDepth
        && xcb_get_setup(connection->server)->image_byte_order == XCB_IMAGE_ORDER_LSB_FIRST;
    if (!sharing || !sharing->present || !isPlain)
        return nullptr;
    connection->root = screen->root;
    return std::unique_ptr<SharedScreen>(new SharedScreen(std::move(connection)));
}

SharedScreen::SharedScreen(std::unique_ptr<Connection> connection)
    : m_connection(std::move(connection))
{
}

SharedScreen::~SharedScreen()
{
    giveRoomBack();
}

const uint32_t* SharedScreen::read(int x, int y, int width, int height)
{
    if (width <= 0 || height <= 0 || !makeRoom(size_t(width) * size_t(height) * sizeof(uint32_t)))
        return nullptr;
    xcb_connection_t* server = m_connection->server;
    const auto order = xcb_shm_get_image(server, m_connection->root, int16_t(x), int16_t(y), uint16_t(width),
        uint16_t(height), AllPlanes, XCB_IMAGE_FORMAT_Z_PIXMAP, m_segment, 0);
    xcb_generic_error_t* error = nullptr;
    const auto reply = take(xcb_shm_get_image_reply(server, order, &error));
    const auto reason = take(error);
    return reply && reply->depth == ColourDepth ? static_cast<const uint32_t*>(m_memory) : nullptr;
}

/// The memory grows with the largest part.
bool SharedScreen::makeRoom(size_t bytes)
{
    if (bytes <= m_size)
        return true;
    giveRoomBack();
    const int id = shmget(IPC_PRIVATE, bytes, IPC_CREAT | 0600);
    if (id < 0)
        return false;
    void* memory = shmat(id, nullptr, 0);
    const uint32_t segment = xcb_generate_id(m_connection->server);
    // A server on another machine, or in a container of its own, doesn't find it.
    const auto error = take(xcb_request_check(
        m_connection->server, xcb_shm_attach_checked(m_connection->server, segment, uint32_t(id), 0)));
    shmctl(id, IPC_RMID, nullptr); // lives on until both sides have left it
    if (reinterpret_cast<intptr_t>(memory) == -1)
        return false;
    if (error) {
        shmdt(memory);
        return false;
    }
    m_memory = memory;
    m_segment = segment;
    m_size = bytes;
    return true;
}

void SharedScreen::giveRoomBack()
{
    if (!m_memory)
        return;
    xcb_shm_detach(m_connection->server, m_segment);
    shmdt(m_memory);
    m_memory = nullptr;
    m_size = 0;
}
