#!/usr/bin/env python3
"""Joins sources into files of about ten that compile as one, so that the headers they share are read once.

    batches.py FOLDER LIBRARY,SOURCE,SOURCE...    writes them there and prints LIBRARY,FILE,FILE;LIBRARY...

Sources that use the same name in an anonymous namespace go into different files; one whose name there means something
else in a header stays alone. Each has its place by its own path, so a new one leaves the other files as they are."""
import functools
import pathlib
import re
import sys
import zlib

HIDDEN = re.compile(r"^namespace \{\n(.*?)(?:\n\n\}|\Z)", re.S | re.M)
# What an unindented line declares there. Tests, and what `using` brings in, don't clash.
NAME = re.compile(r"^(?!TEST|using \w*::|namespace)"
                  r"(?:(?:class|struct|enum class|enum|using) (\w+)|\w.*?(\w+) ?[({=;[])", re.M)

# Whose headers a part includes beside its own and the platform's.
USED = {"tests": ["art", "server", "src"]}


def names(text):
    return {a or b for a, b in NAME.findall(text)}


def hidden(source):
    return names("".join(HIDDEN.findall(pathlib.Path(source).read_text())))


@functools.cache
def declared(part):
    return names("\n".join(header.read_text() for header in pathlib.Path(part).rglob("*.h")))


def join(sources):
    """Lists of those that go together, and those that stay alone."""
    # A power of two, since all places change with it.
    count = 1 << max(len(sources) // 8, 1).bit_length() - 1
    files = [([], set()) for _ in range(count)]
    alone = []
    for source in sorted(sources):
        own = hidden(source)
        part = source.split("/")[0]
        if any(own & declared(other) for other in {part, "platform", *USED.get(part, [])}):
            alone.append(source)
            continue
        first = zlib.crc32(source.encode()) % count
        for members, taken in files[first:count] + files[:first] + files[count:]:
            if not taken & own:
                break
        else:
            members, taken = [], set()
            files.append((members, taken))
        members.append(source)
        taken.update(own)
    return [members for members, _ in files], alone


def write(path, text):
    if not path.exists() or path.read_text() != text:
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text)


folder = pathlib.Path(sys.argv[1])
lines = []
for argument in sys.argv[2:]:
    library, *sources = argument.split(",")
    together, alone = join(sources)
    files = [str(pathlib.Path(source).absolute()) for source in alone]
    for number, members in enumerate(together):
        if members:
            path = folder / library / f"{number}.cpp"
            write(path, "".join(f'#include "{source}"\n' for source in members))
            files.append(str(path))
    lines.append(",".join([library, *files]))
print(";".join(lines), end="")
