#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct OggVorbis_File;

// A long sound, which is unpacked piece by piece while it plays. Its file stays packed in memory.
class VorbisStream
{
public:
    explicit VorbisStream(std::shared_ptr<const std::string> file);
    ~VorbisStream();

    int Frames() const { return frames; } // 0: it can't be read, or isn't in the mixer's form
    // So many frames from a place on, left and right in turn. What can't be read is silence.
    const std::int16_t* Read(int position, int count);

private:
    static std::size_t ReadFile(void* to, std::size_t size, std::size_t count, void* stream);
    static int Seek(void* stream, std::int64_t offset, int from);
    static long Tell(void* stream);

    std::shared_ptr<const std::string> file;
    std::size_t at = 0; // in the file
    std::unique_ptr<OggVorbis_File> vorbis;
    int frames = 0, next = 0; // the frame that comes by itself
    std::vector<std::int16_t> piece;
};
