/*
 * Lets vorbisfile read from a string in memory as if it were a file, and unpacks it into 16-bit
 * stereo. The library calls ReadFile, Seek and Tell, which share the place in the string. Read
 * needs a file that could be opened, which a Frames above 0 shows.
 */
#include "engine/sound/VorbisStream.h"

#include "engine/sound/Mixer.h"

#include <algorithm>
#include <bit>
#include <cstdio>
#include <cstring>
#include <vorbis/vorbisfile.h>

std::size_t VorbisStream::ReadFile(void* to, std::size_t size, std::size_t count, void* stream)
{
    auto& self = *static_cast<VorbisStream*>(stream);
    const std::size_t bytes = std::min(size * count, self.file->size() - self.at);
    std::memcpy(to, self.file->data() + self.at, bytes);
    self.at += bytes;
    return size > 0 ? bytes / size : 0;
}

int VorbisStream::Seek(void* stream, std::int64_t offset, int from)
{
    auto& self = *static_cast<VorbisStream*>(stream);
    const auto size = static_cast<std::int64_t>(self.file->size());
    const std::int64_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? static_cast<std::int64_t>(self.at) : size;
    if (start + offset < 0 || start + offset > size)
        return -1;
    // Moved only after the check, so the place never passes the end and the subtraction in
    // ReadFile can't go below zero.
    self.at = static_cast<std::size_t>(start + offset);
    return 0;
}

long VorbisStream::Tell(void* stream) { return static_cast<long>(static_cast<VorbisStream*>(stream)->at); }

VorbisStream::VorbisStream(std::shared_ptr<const std::string> packed)
    : file(std::move(packed)), vorbis(std::make_unique<OggVorbis_File>())
{
    // There is no call for closing, as the string belongs to the shared pointer.
    const ov_callbacks calls{ReadFile, Seek, nullptr, Tell};
    if (ov_open_callbacks(this, vorbis.get(), nullptr, 0, calls) != 0)
    {
        // The destructor must not clear what was never opened.
        vorbis = nullptr;
        return;
    }
    const vorbis_info* form = ov_info(vorbis.get(), -1);
    if (form && form->channels == 2 && form->rate == Mixer::kRate)
        frames = static_cast<int>(std::max<ogg_int64_t>(ov_pcm_total(vorbis.get(), -1), 0));
}

VorbisStream::~VorbisStream()
{
    if (vorbis)
        ov_clear(vorbis.get());
}

const std::int16_t* VorbisStream::Read(int position, int count)
{
    constexpr int kFrameBytes = 2 * sizeof(std::int16_t);
    constexpr int kBigEndian = std::endian::native == std::endian::big;
    // Silence first, so a failed seek or an early end leaves zeros. The returned pointer holds
    // until the next Read.
    piece.assign(static_cast<std::size_t>(count) * 2, 0);
    // Seeking is needed only after a jump, as when a loop starts over.
    if (position != next && ov_pcm_seek(vorbis.get(), position) != 0)
        return piece.data();
    char* to = reinterpret_cast<char*>(piece.data());
    // One ov_read may give less than was asked for, so it is repeated until the piece is full.
    for (int left = count * kFrameBytes; left > 0;)
    {
        int section = 0;
        const long bytes = ov_read(vorbis.get(), to, left, kBigEndian, sizeof(std::int16_t), 1, &section);
        if (bytes == OV_HOLE) // a damaged spot: it goes on behind it
            continue;
        if (bytes <= 0)
            break;
        to += bytes;
        left -= static_cast<int>(bytes);
    }
    next = position + count;
    return piece.data();
}
