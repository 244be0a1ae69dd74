/*
 * Reads, writes and renames files below one root, after checking each path as text before it
 * reaches the file system. The methods that change something go through `writablePath`, which asks
 * for permission first and then makes the same check as `systemPath`. A write fills a new file
 * beside the old one, flushes it and only then renames it over the old name. A read tells a file
 * that isn't there from one that is there but can't be read.
 */
#include "platform/runtime/Folder.h"

#include "platform/base/Run.h"
#include "platform/base/Text.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <climits>
#include <filesystem>

namespace quenbrook {

namespace {

namespace fs = std::filesystem;

bool staysInside(std::string_view path)
{
    // A zero byte must be refused here: the C calls end the name at it and would open another file
    // than the one checked.
    if (path.empty() || path.size() >= PATH_MAX || path.front() == '/' || path.find('\\') != path.npos ||
        path.find('\0') != path.npos)
        return false;
    // Whole steps are compared, so "a..b/c" passes and "a/../b" doesn't.
    std::vector<std::string> steps = split(path, "/");
    return std::none_of(steps.begin(), steps.end(), [](const std::string& step) { return step == ".."; });
}

class OpenFile {
public:
    // The descriptor isn't handed on to programs that this process starts. The mode counts only
    // when the flags create the file.
    OpenFile(const std::string& path, int flags) : number(open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
    ~OpenFile()
    {
        if (number >= 0)
            close(number);
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    const int number;
};

bool writeAll(int file, ByteView content)
{
    // The system may take less than it is offered, so the view shrinks by what was taken until
    // nothing is left. A signal in between only means another try.
    while (!content.empty()) {
        ssize_t written = ::write(file, content.data(), content.size());
        if (written < 0 && errno == EINTR)
            continue;
        if (written <= 0)
            return false;
        content = content.subspan(static_cast<size_t>(written));
    }
    // Without this the new name could reach the disk before the content does.
    return fsync(file) == 0;
}

bool readAll(int file, Bytes& content)
{
    struct stat facts = {};
    // A folder can be opened for reading too; it fails here and is reported as unreadable.
    if (fstat(file, &facts) != 0 || !S_ISREG(facts.st_mode))
        return false;
    content.resize(static_cast<size_t>(facts.st_size));
    size_t done = 0;
    while (done < content.size()) {
        ssize_t count = ::read(file, content.data() + done, content.size() - done);
        if (count < 0 && errno == EINTR)
            continue;
        // A count of 0 before the size is reached means that the file has shrunk since it was
        // measured; half a content counts as a failure.
        if (count <= 0)
            return false;
        done += static_cast<size_t>(count);
    }
    return true;
}

bool makeFolders(const fs::path& folder)
{
    std::error_code error;
    // Climbs to the nearest folder that exists and makes the missing ones on the way back. The
    // empty parent of a relative path ends the climb. A folder that someone else made in between
    // is as good as our own.
    if (folder.empty() || fs::is_directory(folder, error))
        return true;
    return makeFolders(folder.parent_path()) && (mkdir(folder.c_str(), 0700) == 0 || errno == EEXIST);
}

}

std::optional<std::string> Folder::systemPath(std::string_view path) const
{
    if (root.empty())
        return std::nullopt;
    if (staysInside(path))
        return root + "/" + std::string(path);
    logLine("refused path: " + std::string(path.substr(0, path.find('\0'))));
    return std::nullopt;
}

std::optional<std::string> Folder::writablePath(std::string_view path) const
{
    return isWritable ? systemPath(path) : std::nullopt;
}

FileContent Folder::read(std::string_view path) const
{
    auto name = systemPath(path);
    if (!name)
        return {};
    OpenFile file(*name, O_RDONLY);
    // Only these two errors mean that there is no such file. Others, such as a lack of rights,
    // give Unreadable.
    if (file.number < 0 && (errno == ENOENT || errno == ENOTDIR))
        return {};
    FileContent content;
    bool isRead = file.number >= 0 && readAll(file.number, content.bytes);
    content.state = isRead ? FileContent::State::Present : FileContent::State::Unreadable;
    return content;
}

bool Folder::exists(std::string_view path) const
{
    auto name = systemPath(path);
    std::error_code error;
    return name && fs::exists(*name, error);
}

bool Folder::write(std::string_view path, ByteView content) const
{
    auto name = writablePath(path);
    if (!name || !makeFolders(fs::path(*name).parent_path()))
        return false;
    std::string fresh = *name + ".new";
    // What an interrupted write left behind would make O_EXCL fail.
    unlink(fresh.c_str());
    {
        OpenFile file(fresh, O_WRONLY | O_CREAT | O_EXCL);
        if (file.number < 0 || !writeAll(file.number, content)) {
            unlink(fresh.c_str());
            return false;
        }
    }
    // The rename replaces the old file in one step, so a reader finds either the old content or
    // the new, not a mixture.
    if (rename(fresh.c_str(), name->c_str()) != 0)
        return false;
    // The name itself is safe only when its folder is.
    OpenFile folder(fs::path(*name).parent_path(), O_RDONLY | O_DIRECTORY);
    return folder.number < 0 || fsync(folder.number) == 0;
}

bool Folder::remove(std::string_view path) const
{
    auto name = writablePath(path);
    return name && unlink(name->c_str()) == 0;
}

bool Folder::setAside(std::string_view path) const
{
    auto name = writablePath(path);
    if (!name)
        return false;
    std::string aside = *name + ".aside";
    std::error_code error;
    // Gives "x.aside", then "x.aside2", "x.aside3": a rename onto a name in use would destroy the
    // file kept there earlier.
    for (int i = 2; fs::exists(aside, error); ++i)
        aside = *name + ".aside" + std::to_string(i);
    return rename(name->c_str(), aside.c_str()) == 0;
}

}
