/*
 * Checks that saved preferences survive restarts, killed processes, damaged files and disks that
 * refuse to read or write. A restart is played by destroying one SavedPreferences and making
 * another on the same folder. Beside the current file lies the state before it, under the suffix
 * ".previous", and files that make no sense are kept as ".damaged-" with a number. Most cases
 * first save 1 and then 2, so that the value read back tells which of the two states was used.
 */
#include <doctest/doctest.h>
#include <signal.h>
#include <sys/ptrace.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/platform/files/FolderLock.h"
#include "engine/platform/preferences/SavedPreferences.h"
#include "tests/engine/platform/TestFolder.h"

using namespace engine;

namespace {

const char* const file = "preferences.json5";

// Both entries hold the same value, so a mixture of two states shows as a mismatch.
void SetBoth(Preferences& preferences, int value) {
    preferences.SetInt("gems", value);
    preferences.SetText("items", std::to_string(value));
}

/// Runs `work` in a process of its own and kills that at its system call number `last`. False when it ended before.
template <class Work>
bool KillAtCall(int last, Work work) {
    const pid_t child = fork();
    if (child == 0) {
        // Without tracing the child can't be stopped; status 2 then makes the parent's REQUIRE
        // fail.
        if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) != 0) _exit(2);
        // Waits here until the parent has taken over, so that no system call of `work` goes
        // uncounted.
        raise(SIGSTOP);
        work();
        // Leaves without running destructors, since the child has copies of the parent's objects
        // and would delete the test's folder.
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    // Stop 0 is the SIGSTOP itself. With `last` = 3 the kill comes at stop 6, when the third call
    // after it has returned; with 0 it comes before the work begins.
    for (int stops = 0; WIFSTOPPED(status); ++stops) {
        if (stops == last * 2) {  // each call stops twice: before and after
            kill(child, SIGKILL);
        } else {
            ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
        }
        waitpid(child, &status, 0);
    }
    // An end by itself counts only with status 0.
    REQUIRE((WIFSIGNALED(status) || WEXITSTATUS(status) == 0));
    return WIFSIGNALED(status);
}

}  // namespace

TEST_CASE("preferences come back after a restart") {
    const TestFolder folder;
    {
        SavedPreferences preferences(folder / "new/saves");
        CHECK(preferences.GetInt("gems", 7) == 7);
        preferences.SetText("", "the entry without a name");
        // Quotes, line breaks, a backslash, a control character and a letter beyond ASCII all need
        // care in the file.
        preferences.SetText("odd \"name\"\n", "\xc3\xa4\\\"\n\x01");
        preferences.SetInt("gems", -5);
        preferences.SetInt("old", 1);
        preferences.Remove("old");
        preferences.Flush();
        // Set after the flush, so it is the destructor that has to write it.
        preferences.SetInt("late", 1);
    }
    const SavedPreferences preferences(folder / "new/saves");
    CHECK(preferences.Names() == std::vector<std::string>{"", "odd \"name\"\n", "gems", "late"});
    CHECK(preferences.GetText("odd \"name\"\n") == "\xc3\xa4\\\"\n\x01");
    CHECK(preferences.GetInt("gems") == -5);
    // A number isn't turned into text; the fallback is returned.
    CHECK(preferences.GetText("gems", "no text") == "no text");
}

TEST_CASE("a process killed at any step of a flush leaves all of it or nothing") {
    int steps = 0;
    int kept = 0;
    // Each round kills one system call later, until the write ends before its kill. That last
    // round is checked as well.
    for (bool killed = true; killed; ++steps) {
        const TestFolder folder;
        // Two saves, so that the killed write meets both a current and a previous file, as in
        // normal use.
        for (int value : {1, 2}) {
            SavedPreferences preferences(folder.path);
            SetBoth(preferences, value);
        }
        const SafeFile saved(folder / file);
        // Read before the fork, so that the child's calls are those of the write alone.
        Value values = saved.Read();
        values.Set("gems", 3);
        values.Set("items", "3");
        killed = KillAtCall(steps, [&] { saved.Write(values); });

        SavedPreferences preferences(folder.path);
        const int gems = preferences.GetInt("gems");
        // Either the old state or the new one, and the texts must agree with the number.
        CHECK((gems == 2 || gems == 3));
        CHECK(preferences.GetText("items") == std::to_string(gems));
        kept += gems == 3;
        SetBoth(preferences, 4);
        // Whatever the killed write left lying about must not hinder the next one.
        CHECK(preferences.Save());
        CHECK(SavedPreferences(folder.path).GetInt("gems") == 4);
    }
    CHECK(steps > 8);  // open, write, fsync, two renames, the folder
    // The round without a kill counts once, so more than one means that a kill also came after the
    // new state was in place.
    CHECK(kept > 1);
}

TEST_CASE("damaged preferences never stop the start, and nothing is thrown away") {
    const TestFolder whole;
    for (int value : {1, 2}) {
        SavedPreferences preferences(whole.path);
        SetBoth(preferences, value);
    }
    const std::string good = whole.Read(file);
    std::string flipped = good;
    // Turns "gems" into "fems": the file is still well formed, so the syntax alone can't give the
    // damage away.
    flipped[flipped.find("gems")] ^= 1;
    for (const std::string& damaged : {std::string(), good.substr(0, 10), good.substr(0, good.size() - 3), flipped,
                                       good + "}", std::string(1000, '\0')}) {
        LogCapture log;
        const TestFolder folder;
        folder.Write(file, damaged);
        folder.Write(std::string(file) + ".previous", whole.Read(std::string(file) + ".previous"));
        {
            SavedPreferences preferences(folder.path);
            // The value of the previous state, since the current file is unusable. Nothing counts
            // as lost then.
            CHECK(preferences.GetInt("gems") == 1);
            CHECK(preferences.Loss().empty());
            preferences.SetInt("gems", 3);
        }
        CHECK(SavedPreferences(folder.path).GetInt("gems") == 3);
        CHECK(folder.Read(std::string(file) + ".damaged-1") == damaged);
        // One warning over both starts: the second finds a good file again.
        CHECK(log.Take().size() == 1);

        // Now neither file is usable. Both are put aside, as numbers 2 and 3 after the one from
        // above.
        folder.Write(file, damaged);
        folder.Write(std::string(file) + ".previous", damaged);
        for (int value : {1, 2}) {  // he begins anew, and is told where the rest is, once
            SavedPreferences preferences(folder.path);
            // Compared with `value == 1`, so the first start must be empty and report a loss, and
            // the second must do neither.
            CHECK(preferences.Names().empty() == (value == 1));
            CHECK(preferences.Loss().ends_with(std::string(file) + ".damaged-3") == (value == 1));
            SetBoth(preferences, value);
        }
        CHECK(folder.Read(std::string(file) + ".damaged-2") == damaged);
        CHECK(folder.Read(std::string(file) + ".damaged-3") == damaged);
    }
}

TEST_CASE("what the disk doesn't give is no damage") {
    const LogCapture log;
    const TestFolder folder;
    for (int value : {1, 2}) {
        SavedPreferences preferences(folder.path);
        SetBoth(preferences, value);
    }
    // Each subcase runs the whole test from the top, so each finds a fresh folder in this state.
    std::filesystem::rename(folder / file, folder / "kept");
    SUBCASE("a state that can't be opened may be whole") {
        std::filesystem::create_symlink(file, folder / file);  // leads to itself
        CHECK_THROWS(SavedPreferences(folder.path));
        // The start fails and leaves the entry as it was, for it may be readable another time.
        CHECK(std::filesystem::is_symlink(folder / file));
    }
    SUBCASE("one that can't be read gives way to the one before, which stays until there is a new one") {
        // A folder in the file's place exists but can't be read as a file.
        std::filesystem::create_directory(folder / file);
        const std::string previous = folder.Read(std::string(file) + ".previous");
        {
            SavedPreferences preferences(folder.path);
            CHECK(preferences.GetInt("gems") == 1);
            CHECK(std::filesystem::is_directory(folder / file));
            preferences.SetInt("gems", 3);
        }
        CHECK(SavedPreferences(folder.path).GetInt("gems") == 3);
        // The save must not push the unreadable entry over the previous file, which was the only
        // good state.
        CHECK(folder.Read(std::string(file) + ".previous") == previous);
    }
}

TEST_CASE("a folder of saves belongs to one game at a time") {
    const TestFolder folder;
    {
        const FolderLock first(folder.path);
        // A second lock is refused even within one process; the first is released at the end of
        // the scope.
        CHECK_THROWS(FolderLock(folder.path));
    }
    CHECK_NOTHROW(FolderLock(folder.path));
}

TEST_CASE("what a full or missing disk refuses is tried again") {
    LogCapture log;
    const TestFolder folder;
    SavedPreferences preferences(folder.path);
    std::filesystem::create_directory(folder / "preferences.json5.new");  // in the way
    preferences.SetInt("gems", 1);
    CHECK(!preferences.Save());
    CHECK(!preferences.Save());
    CHECK(!preferences.Failure().empty());
    // Two failed saves give one warning, so repeated attempts don't fill the log.
    CHECK(log.Take().size() == 1);
    std::filesystem::remove(folder / "preferences.json5.new");
    // The value was kept in memory through the failures and is written without being set again.
    CHECK(preferences.Save());
    CHECK(preferences.Failure().empty());
    CHECK(SavedPreferences(folder.path).GetInt("gems") == 1);
}
