#include "ZQFFT.h"

#include <cmath>

ZQFFT::ZQFFT(unsigned size)
    : m_size(size)
    , m_config(kiss_fft_alloc(int(size), 0, nullptr, nullptr), KISS_FFT_FREE)
    , m_in(size)
    , m_out(size)
{
}

bool ZQFFT::GetScalar(const zqAudioBuffer<float>& in, zqBuffer<float>& out)
{
    if (in.frames != m_size || out.size() != m_size)
        return false;
    for (unsigned i = 0; i < m_size; ++i)
        m_in[i] = {(in.left[i] + in.right[i]) * 0.5f, 0};
    kiss_fft(m_config.get(), m_in.data(), m_out.data());
    for (unsigned i = 0; i < m_size; ++i)
        out[i] = std::sqrt(m_out[i].r * m_out[i].r + m_out[i].i * m_out[i].i);
    return true;
}
