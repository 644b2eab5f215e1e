#include "ZQFFT.h"

#include <cmath>

static float monoMix(const zqAudioBuffer<float>& in, unsigned i)
{
    return (in.left[i] + in.right[i]) * 0.5f;
}

static float magnitude(kiss_fft_cpx bin)
{
    return std::sqrt(bin.r * bin.r + bin.i * bin.i);
}

ZQFFT::ZQFFT(unsigned size)
    : m_size(size)
    , m_config(kiss_fft_alloc(int(size), 0, nullptr, nullptr), KISS_FFT_FREE)
    , m_in(size)
    , m_out(size)
{
}

void ZQFFT::transform(const zqAudioBuffer<float>& in)
{
    for (unsigned i = 0; i < m_size; ++i)
        m_in[i] = {monoMix(in, i), 0};
    kiss_fft(m_config.get(), m_in.data(), m_out.data());
}

bool ZQFFT::GetScalar(const zqAudioBuffer<float>& in, zqBuffer<float>& out)
{
    if (in.frames != m_size || out.size() != m_size)
        return false;
    transform(in);
    for (unsigned i = 0; i < m_size; ++i)
        out[i] = magnitude(m_out[i]);
    return true;
}

bool ZQFFT::GetComplex(const zqAudioBuffer<float>& in, zqBuffer<float>& re, zqBuffer<float>& im)
{
    if (in.frames != m_size || re.size() != m_size || im.size() != m_size)
        return false;
    transform(in);
    for (unsigned i = 0; i < m_size; ++i) {
        re[i] = m_out[i].r;
        im[i] = m_out[i].i;
    }
    return true;
}

ZQFFTr::ZQFFTr(unsigned size)
    : m_size(size)
    , m_config(kiss_fftr_alloc(int(size), 0, nullptr, nullptr), KISS_FFT_FREE)
    , m_in(size)
    , m_out(size / 2 + 1)
{
}

void ZQFFTr::transform(const zqAudioBuffer<float>& in)
{
    for (unsigned i = 0; i < m_size; ++i)
        m_in[i] = monoMix(in, i);
    kiss_fftr(m_config.get(), m_in.data(), m_out.data());
}

bool ZQFFTr::GetScalar(const zqAudioBuffer<float>& in, zqBuffer<float>& out)
{
    if (in.frames < m_size || out.size() < m_out.size())
        return false;
    transform(in);
    for (unsigned i = 0; i < m_out.size(); ++i)
        out[i] = magnitude(m_out[i]) / m_out.size();
    return true;
}

bool ZQFFTr::GetComplex(const zqAudioBuffer<float>& in, zqBuffer<float>& re, zqBuffer<float>& im)
{
    if (in.frames < m_size || re.size() < m_out.size() || im.size() < m_out.size())
        return false;
    transform(in);
    for (unsigned i = 0; i < m_out.size(); ++i) {
        re[i] = m_out[i].r / m_out.size();
        im[i] = m_out[i].i / m_out.size();
    }
    return true;
}
