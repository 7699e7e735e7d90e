/*
 * Keeps named JSON values in one enciphered file per slot. Each load reads, deciphers and unpacks
 * the whole file and cuts it into its members; each save does the same, replaces one member and
 * writes everything anew. Reading falls back to the ".bak" file when the newest is damaged, and
 * that result decides whether the next write may replace the backup. Keys derived from a password
 * are kept for the whole run. A slot with a bad name has an empty path, which reads as no save and
 * refuses to write.
 */
#include "engine/services/SaveFile.h"

#include "engine/core/Log.h"
#include "engine/core/Settings.h"
#include "engine/services/Cipher.h"
#include "engine/services/KeptFile.h"

#include <fcntl.h>
#include <list>
#include <mutex>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <unistd.h>

namespace fs = std::filesystem;

// A file is the header, a salt for the password, a number used once, the enciphered content and the proof that nothing
// of all this was changed. The content is a compressed JSON object.
namespace {

// The length is given because a string_view made from the bare literal would stop at the zero
// byte.
constexpr std::string_view kHeader{"LWSAVE\0\1", 8}; // the last two bytes are the version
// Neither these sizes nor the number of rounds stand in the file, so changing one makes the files
// already written unreadable.
constexpr std::size_t kSalt = 16, kNonce = 12, kProof = 16, kKey = 32;
constexpr std::size_t kLargest = 64 << 20;
constexpr int kPasswordRounds = 100'000;
constexpr int kCompression = 1; // a save must not be felt, and its size doesn't matter

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

bool FillRandomly(std::string& bytes) { return RAND_bytes(Bytes(bytes), static_cast<int>(bytes.size())) == 1; }

// Takes a tenth of a second to make, so that passwords can't be guessed quickly. All files that are written by one
// process use the salt of the first one that it met: so it is made once.
struct FileKey
{
    std::string password, salt, key;
};
struct KnownKeys
{
    std::mutex guard;
    // A list, because KeyFor hands out pointers to its entries and they must stay valid while it
    // grows.
    std::list<FileKey> all;
};

// An empty salt asks for any key of this password, or a new one with a random salt. Null means
// that random bytes or the derivation failed.
const FileKey* KeyFor(const std::string& password, std::string_view salt)
{
    static KnownKeys& known = *new KnownKeys; // never destroyed: a run may be saved until the very end
    // Held during the derivation too, so that two threads don't make the same key twice.
    std::lock_guard lock(known.guard);
    for (const FileKey& key : known.all)
        if (key.password == password && (salt.empty() || key.salt == salt))
            return &key;
    FileKey made{password, std::string(salt), std::string(kKey, '\0')};
    if (salt.empty())
    {
        made.salt.resize(kSalt);
        if (!FillRandomly(made.salt))
            return nullptr;
    }
    // Reads exactly kSalt bytes, so a salt that is passed in must have that length.
    if (PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), Bytes(std::string_view(made.salt)),
                          static_cast<int>(kSalt), kPasswordRounds, EVP_sha256(), static_cast<int>(kKey),
                          Bytes(made.key)) != 1)
        return nullptr;
    return &known.all.emplace_back(std::move(made));
}

// AES-256 in counter mode with authentication, over the content; the part of the file before it is authenticated too.
class SealingCipher
{
public:
    SealingCipher(bool enciphers, const FileKey& key, std::string_view nonce, std::string_view before)
        : context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free)
    {
        int length = 0;
        // An update without an output buffer adds authenticated data that isn't enciphered. It has
        // to come after the key and nonce and before the content.
        good = context &&
               EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, Bytes(std::string_view(key.key)),
                                 Bytes(nonce), enciphers) == 1 &&
               EVP_CipherUpdate(context.get(), nullptr, &length, Bytes(before), static_cast<int>(before.size())) == 1;
    }
    // Counter mode gives as many bytes as it takes. Deciphered output is unproven until Check
    // succeeds, and a failure shows only there or in ProveTo.
    std::string Run(std::string_view content)
    {
        std::string output(content.size(), '\0');
        int length = 0;
        good = good && EVP_CipherUpdate(context.get(), Bytes(output), &length, Bytes(content),
                                        static_cast<int>(content.size())) == 1;
        return output;
    }
    bool ProveTo(std::string& proof) // after enciphering
    {
        // The proof exists only after the final step.
        return Finish() && EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_AEAD_GET_TAG, kProof, proof.data()) == 1;
    }
    bool Check(std::string proof) // after deciphering
    {
        // The expected proof must be set before the final step, which compares it.
        return good && EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_AEAD_SET_TAG, kProof, proof.data()) == 1 && Finish();
    }

private:
    bool Finish()
    {
        unsigned char rest[16];
        int length = 0;
        return good && EVP_CipherFinal_ex(context.get(), rest, &length) == 1;
    }

    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context;
    // Once false it stays false, so a failed step makes the later ones fail as well.
    bool good = false;
};

std::optional<std::string> Seal(std::string_view json, const std::string& password)
{
    const FileKey* key = KeyFor(password, {});
    // Files share a key, so each needs a nonce of its own: repeating one under the same key breaks
    // this cipher mode.
    std::string nonce(kNonce, '\0'), proof(kProof, '\0');
    if (!key || !FillRandomly(nonce))
        return {};
    std::string file = std::string(kHeader) + key->salt + nonce;
    // At this point the file is just header, salt and nonce, the part that is authenticated
    // without being enciphered.
    SealingCipher cipher(true, *key, nonce, file);
    file += cipher.Run(Compress(json, kCompression));
    if (!cipher.ProveTo(proof))
        return {};
    return file + proof;
}

std::optional<std::string> Unseal(std::string_view file, const std::string& password)
{
    // 8 + 16 + 12 = 36 bytes, so a file has at least 52 with its proof. The check below keeps the
    // subtraction for the content's length from wrapping.
    constexpr std::size_t kBefore = kHeader.size() + kSalt + kNonce;
    if (file.size() < kBefore + kProof || !file.starts_with(kHeader))
        return {};
    const FileKey* key = KeyFor(password, file.substr(kHeader.size(), kSalt));
    if (!key)
        return {};
    SealingCipher cipher(false, *key, file.substr(kBefore - kNonce, kNonce), file.substr(0, kBefore));
    std::string packed = cipher.Run(file.substr(kBefore, file.size() - kBefore - kProof));
    // Checked before unpacking, so changed bytes or a wrong password never get as far as
    // Decompress.
    if (!cipher.Check(std::string(file.substr(file.size() - kProof))))
        return {};
    return Decompress(packed, kLargest);
}

KeptFile<std::string> Find(const fs::path& path, const std::string& password)
{
    return ReadKeptFile(path, "The saved game " + path.stem().string(),
                        [&](std::string_view file) { return Unseal(file, password); });
}

// The members of an object as they stand in a text that was written without blanks, names in quotes.
OrderedMap<std::string, std::string_view> Members(std::string_view json)
{
    // The values view the given text, which must outlive them; the names keep their quotes.
    OrderedMap<std::string, std::string_view> members;
    std::string name;
    // Start skips the opening brace. In {"a":1,"b":[2,3]} the comma at depth 1 ends the value 1,
    // while the one inside the brackets is at depth 2 and is passed over.
    std::size_t start = 1, depth = 0;
    bool inText = false;
    for (std::size_t i = 0; i < json.size(); ++i)
    {
        char c = json[i];
        if (inText)
        {
            // Skips the character after a backslash, so an escaped quote doesn't end the text.
            i += c == '\\';
            inText = c != '"';
            continue;
        }
        inText = c == '"';
        if (c == ':' && depth == 1)
        {
            name = json.substr(start, i - start);
            start = i + 1;
        }
        else if ((c == ',' || c == '}') && depth == 1 && i > start)
        {
            members[name] = json.substr(start, i - start);
            start = i + 1;
        }
        // Changed after the tests above, so the last closing brace is still seen at depth 1 and
        // ends the last member.
        depth += c == '{' || c == '[';
        depth -= c == '}' || c == ']';
    }
    return members;
}

// What was deleted there stays away, also after a power loss.
void SyncFolder(const fs::path& folder)
{
    const int names = open(folder.c_str(), O_RDONLY | O_CLOEXEC);
    if (names < 0)
        return;
    // Removing a name changes the folder, so it is the folder that has to reach the disk.
    fsync(names);
    close(names);
}

} // namespace

SaveFile::SaveFile(std::string_view slot) : password(GameSettings().GetText("SaveFilePassword", "!bluecandles!"))
{
    if (IsPlainName(slot))
        path = GameFolders().data / "saves" / (std::string(slot) + ".save");
    else
        LogErrorOnce("A saved game can't have this name");
}

bool SaveFile::Has(std::string_view key) const { return LoadText(key).has_value(); }

eSaveState SaveFile::State() const
{
    const KeptFile<std::string> file = Find(path, password);
    if (!file.exists)
        return eSaveState::NONE;
    // A value with keepPrevious off came from the ".bak" file.
    if (file.value)
        return file.keepPrevious ? eSaveState::GOOD : eSaveState::PREVIOUS;
    return file.isRefused ? eSaveState::UNREADABLE : eSaveState::DAMAGED;
}

std::optional<std::string> SaveFile::LoadText(std::string_view key) const
{
    // Kept in a variable because the members view it; the found one is copied before it goes.
    const std::string json = Content();
    OrderedMap<std::string, std::string_view> members = Members(json);
    // Written as JSON, the key gets the quotes and escapes that the names in the file have.
    const std::string_view* found = members.Get(WriteRecord(std::string(key)));
    return found ? std::optional<std::string>(*found) : std::nullopt;
}

bool SaveFile::SaveText(std::string_view key, std::string_view json)
{
    if (path.empty())
        return false;
    // Must live until the new text is put together, since the other members still point into it.
    const KeptFile<std::string> before = Find(path, password);
    OrderedMap<std::string, std::string_view> members;
    if (before.value)
        members = Members(*before.value);
    // The value goes in unparsed. It must be complete JSON, because Members later finds its end by
    // counting quotes and brackets.
    members[WriteRecord(std::string(key))] = json;

    // One for the closing brace, and two per member for the brace or comma before it and its
    // colon: {"a":1} gives 1 + 3 + 1 + 2 = 7.
    std::size_t length = 1;
    for (const auto& [name, value] : members)
        length += name.size() + value.size() + 2;
    std::string whole;
    whole.reserve(length);
    for (const auto& [name, value] : members)
        (((whole += whole.empty() ? '{' : ',') += name) += ':') += value;
    std::optional<std::string> file = Seal(whole += '}', password);
    if (!file)
        LogError("The saved game " + path.stem().string() + " can't be enciphered");
    // When the backup had to be read, keepPrevious is off and the damaged file doesn't replace it.
    return file && WriteFileAtomically(path, *file, before.keepPrevious);
}

void SaveFile::DeletePrevious()
{
    std::error_code fault;
    if (!path.empty())
        fs::remove(fs::path(path) += ".bak", fault);
}

void SaveFile::Delete()
{
    std::error_code fault;
    if (path.empty())
        return;
    // The backup goes first: if the newest went first and the game stopped in between, the next
    // read would bring the deleted save back.
    DeletePrevious();
    fs::remove(path, fault);
    SyncFolder(path.parent_path());
    if (fault)
        LogError("The saved game " + path.stem().string() + " can't be deleted: " + fault.message());
}

// No readable file gives an empty text, in which Members finds nothing.
std::string SaveFile::Content() const { return std::move(Find(path, password).value).value_or(""); }
