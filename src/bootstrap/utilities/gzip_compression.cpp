/*
 * Packs and unpacks whole texts in memory with zlib. Either way a z_stream is pointed at the input
 * and at room for the output: packing asks for enough room beforehand, while unpacking can't know
 * the size, so it goes part by part and holds the result against a limit.
 */
#include "bootstrap/utilities/gzip_compression.h"

#include <algorithm>
#include <array>
#include <istream>
#include <memory>
#include <ostream>
#include <stdexcept>

#include <zlib.h>

namespace bootstrap {

namespace {

constexpr int gzipFormat = 15 + 16; // the largest window, and gzip's header and trailer around it

using Stream = std::unique_ptr<z_stream, int (*)(z_stream*)>;

void read(z_stream& stream, std::string_view from) {
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(from.data()));
    stream.avail_in = static_cast<uInt>(from.size());
}

void write(z_stream& stream, char* to, std::size_t size) {
    stream.next_out = reinterpret_cast<Bytef*>(to);
    stream.avail_out = static_cast<uInt>(size);
}

} // namespace

std::string GzipCompression::Zip(std::string_view str) {
    z_stream state{};
    if (deflateInit2(&state, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipFormat, 8,
                     Z_DEFAULT_STRATEGY) != Z_OK) {
        throw std::bad_alloc();
    }
    // Made only after the init has succeeded; from here on the state is freed on every way out,
    // also when an allocation throws.
    Stream stream(&state, deflateEnd);
    std::string zipped(deflateBound(&state, str.size()), '\0');
    read(state, str);
    write(state, zipped.data(), zipped.size());
    deflate(&state, Z_FINISH); // in one go, since there is room for all
    zipped.resize(state.total_out);
    return zipped;
}

std::string GzipCompression::Unzip(std::string_view bytes, std::size_t limit) {
    z_stream state{};
    if (inflateInit2(&state, gzipFormat) != Z_OK) {
        throw std::bad_alloc();
    }
    Stream stream(&state, inflateEnd);
    read(state, bytes);
    std::string text;
    std::array<char, 4096> part;
    for (int status = Z_OK; status != Z_STREAM_END;) {
        write(state, part.data(), part.size());
        status = inflate(&state, Z_NO_FLUSH);
        // avail_out is what stayed free: with 1096 of the 4096 left, 3000 characters are appended.
        text.append(part.data(), part.size() - state.avail_out);
        if (text.size() > limit) {
            throw std::length_error("the unpacked text is too long");
        }
        // Bytes that break off too early, or none at all, end here too: inflate can't get on and
        // answers Z_BUF_ERROR, so the loop doesn't spin.
        if (status != Z_OK && status != Z_STREAM_END) {
            throw std::runtime_error("no gzip, or damaged");
        }
    }
    return text;
}

void GzipCompression::CopyTo(std::istream& src, std::ostream& dest) {
    std::copy(std::istreambuf_iterator(src), {}, std::ostreambuf_iterator(dest));
}

} // namespace bootstrap
