#pragma once

#include <cstdint>
#include <fstream>
#include <string>
#include <vector>

/// Puts together the chunks of which sound files consist, in memory.
class RiffChunk
{
public:
    /// Four letters.
    explicit RiffChunk(const std::string& id)
        : m_id(id)
    {
    }

    /// A number in little-endian order, as large as its type.
    template <class Number> RiffChunk& add(Number number)
    {
        auto bits = static_cast<uint64_t>(number);
        for (size_t i = 0; i < sizeof(Number); ++i, bits >>= 8)
            m_body += char(bits & 0xff);
        return *this;
    }
    /// A text, cut or filled with zeros to a length.
    RiffChunk& add(std::string text, size_t length)
    {
        text.resize(length);
        m_body += text;
        return *this;
    }
    RiffChunk& add(const RiffChunk& chunk)
    {
        m_body += chunk.bytes();
        return *this;
    }

    std::string bytes() const
    {
        RiffChunk head(m_id);
        head.add(uint32_t(m_body.size()));
        std::string all = m_id + head.m_body + m_body;
        if (m_body.size() % 2)
            all += '\0';
        return all;
    }
    bool write(const std::string& path) const
    {
        std::ofstream file(path, std::ios::binary);
        file << bytes();
        return bool(file.flush());
    }

private:
    std::string m_id;
    std::string m_body;
};

/// A WAV file of 16 bit samples; those of several channels take turns.
inline RiffChunk wavFile(uint16_t channels, uint32_t sampleRate, const std::vector<int16_t>& samples)
{
    constexpr uint16_t Pcm = 1, Bits = 16;
    const auto frameBytes = uint16_t(channels * Bits / 8);
    RiffChunk format("fmt ");
    format.add(Pcm).add(channels).add(sampleRate).add(sampleRate * frameBytes).add(frameBytes).add(Bits);
    RiffChunk data("data");
    for (const int16_t sample : samples)
        data.add(sample);
    RiffChunk file("RIFF");
    return file.add("WAVE", 4).add(format).add(data);
}
