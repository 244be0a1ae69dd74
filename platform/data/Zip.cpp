#include "platform/data/Zip.h"

#include <zip.h>

#include <memory>

namespace quenbrook {

namespace {

struct Close {
    void operator()(zip_t* archive) const { zip_discard(archive); }
    void operator()(zip_file_t* file) const { zip_fclose(file); }
};

std::unique_ptr<zip_t, Close> open(ByteView bytes)
{
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr);
    zip_t* archive = source ? zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, nullptr) : nullptr;
    if (!archive && source)
        zip_source_free(source);
    return std::unique_ptr<zip_t, Close>(archive);
}

std::optional<Bytes> readFile(zip_t& archive, zip_uint64_t index, size_t size)
{
    std::unique_ptr<zip_file_t, Close> file(zip_fopen_index(&archive, index, 0));
    Bytes content(size);
    if (!file || zip_fread(file.get(), content.data(), size) != zip_int64_t(size))
        return std::nullopt;
    return content;
}

}

std::optional<std::map<std::string, Bytes>> Zip::read(ByteView bytes)
{
    std::unique_ptr<zip_t, Close> archive = open(bytes);
    if (!archive)
        return std::nullopt;
    std::map<std::string, Bytes> files;
    size_t room = MAX_UNPACKED;
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); ++i) {
        zip_stat_t about;
        if (zip_stat_index(archive.get(), zip_uint64_t(i), 0, &about) != 0 || about.size > room)
            return std::nullopt;
        room -= about.size;
        std::optional<Bytes> content = readFile(*archive, zip_uint64_t(i), about.size);
        if (!content)
            return std::nullopt;
        files.emplace(about.name, std::move(*content));
    }
    return files;
}

}
