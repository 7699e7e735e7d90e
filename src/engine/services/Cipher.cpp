/*
 * Turns bytes into the forms in which they are stored, and back: enciphered, compressed or as
 * base64 text. The pairs don't depend on each other and keep no state between calls. The readers
 * give an empty optional for input they refuse, not a part of the data. An empty string from
 * Encipher means failure, since even empty input makes a full block.
 */
#include "engine/services/Cipher.h"

#include "engine/core/Log.h"
#include "engine/core/Settings.h"

#include <algorithm>
#include <memory>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <zlib.h>

static constexpr std::size_t kKeyBytes = 32, kBlockBytes = 16;

// Serves both directions and needs whole blocks: Encipher pads to them, Decipher refuses anything
// else. With the library's own padding switched off, the update puts out every block and no final
// call is needed.
static std::optional<std::string> RunAes(std::string_view input, std::string_view key, bool encipher)
{
    if (key.size() != kKeyBytes)
    {
        LogErrorOnce("The key of the data files must have 32 characters");
        return {};
    }
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::string output(input.size() + kBlockBytes, '\0');
    auto* out = reinterpret_cast<unsigned char*>(output.data());
    int length = 0;
    bool done = context &&
                EVP_CipherInit_ex(context.get(), EVP_aes_256_ecb(), nullptr,
                                  reinterpret_cast<const unsigned char*>(key.data()), nullptr, encipher) == 1 &&
                EVP_CIPHER_CTX_set_padding(context.get(), 0) == 1 &&
                EVP_CipherUpdate(context.get(), out, &length, reinterpret_cast<const unsigned char*>(input.data()),
                                 static_cast<int>(input.size())) == 1;
    if (!done)
        return {};
    output.resize(static_cast<std::size_t>(length));
    return output;
}

std::string Encipher(std::string_view plain, std::string_view key)
{
    // From 1 to 16, never 0: 20 bytes get 12 more, and 16 bytes get a whole block, so there is
    // always a count at the end for Decipher to read.
    std::size_t padding = kBlockBytes - plain.size() % kBlockBytes;
    std::string padded(plain);
    padded.resize(plain.size() + padding);
    RAND_bytes(reinterpret_cast<unsigned char*>(padded.data() + plain.size()), static_cast<int>(padding));
    padded.back() = static_cast<char>(padding);
    return RunAes(padded, key, true).value_or("");
}

std::optional<std::string> Decipher(std::string_view cipher, std::string_view key)
{
    if (cipher.empty() || cipher.size() % kBlockBytes != 0)
        return {};
    std::optional<std::string> plain = RunAes(cipher, key, false);
    if (!plain)
        return {};
    auto padding = static_cast<unsigned char>(plain->back());
    if (padding < 1 || padding > kBlockBytes)
        return {};
    plain->resize(plain->size() - padding);
    return plain;
}

std::string Compress(std::string_view plain, int level)
{
    // Room for the worst case at first; compress2 then sets it to the bytes it has used.
    uLongf length = compressBound(plain.size());
    auto stream = std::make_unique_for_overwrite<char[]>(length); // most of it stays untouched
    compress2(reinterpret_cast<Bytef*>(stream.get()), &length, reinterpret_cast<const Bytef*>(plain.data()),
              plain.size(), level);
    return {stream.get(), length};
}

std::optional<std::string> Decompress(std::string_view stream, std::size_t limit)
{
    z_stream state{};
    if (inflateInit(&state) != Z_OK)
        return {};
    std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&state, inflateEnd);
    state.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(stream.data()));
    state.avail_in = static_cast<uInt>(stream.size());

    // At most one byte over the limit, so that too long a result can show itself in total_out.
    // With the default limit, a stream of 1000 bytes starts with room for 6000, one of 100 with
    // 4096.
    std::string plain(std::clamp<std::size_t>(stream.size() * 6, 4096, limit + 1), '\0');
    for (;;)
    {
        // Set anew in each round, because resize may have moved the string.
        state.next_out = reinterpret_cast<Bytef*>(plain.data() + state.total_out);
        state.avail_out = static_cast<uInt>(plain.size() - state.total_out);
        int result = inflate(&state, Z_NO_FLUSH);
        if (state.total_out > limit || (result != Z_OK && result != Z_STREAM_END) ||
            (result == Z_OK && state.avail_out > 0)) // it wants more than there is
            return {};
        if (result == Z_STREAM_END)
            break;
        // Reached only when the room is full and the limit not passed, so the string is still
        // shorter than limit + 1 and does grow.
        plain.resize(std::min(plain.size() * 2, limit + 1));
    }
    plain.resize(state.total_out);
    return plain;
}

std::string ToBase64(std::string_view bytes)
{
    // Four characters for every three bytes begun, and one for the zero that EVP_EncodeBlock adds:
    // 5 bytes need 8 + 1. The resize drops the zero.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    int length = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                 reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()));
    text.resize(static_cast<std::size_t>(length));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text)
{
    std::string bytes(text.size() / 4 * 3 + 3, '\0');
    int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                 reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
    if (length < 0 || text.size() % 4 != 0)
        return {};
    std::size_t padding = 0; // decoded as zeros
    while (padding < 2 && padding < text.size() && text[text.size() - 1 - padding] == '=')
        ++padding;
    // Eight characters with one "=" decode to 6 bytes, of which 5 are kept.
    bytes.resize(static_cast<std::size_t>(length) - padding);
    return bytes;
}

// A key from the setting needs 32 bytes as well, or RunAes refuses it.
std::string DataFileKey() { return GameSettings().GetText("DataFileKey", "58203749161827354096615283740912"); }
