/*
 * Checks what EventLog leaves on disk: where it writes, in which order, what it keeps back after a
 * refusal and how large its files grow. The tests open a log in the test's own folder, log
 * something, and read the files once the log is disposed, as writing goes on beside the caller
 * until then.
 */
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>What the game measures is written to files in the player's folder.</summary>
public sealed class EventLogTests : WorldTest
{
    /// <summary>A player's folder may come from somebody else, who has put a link where the game writes.</summary>
    [Fact]
    public void What_is_measured_follows_no_link_out_of_the_folder()
    {
        var outside = PathOf("outside");
        File.WriteAllText(outside, "untouched");
        File.CreateSymbolicLink(PathOf(EventLog.FileName), outside);

        using (var log = new EventLog(Folder, () => Now, _ => { }) { IsAllowed = true })
            log.LogEvent("run");

        Assert.Equal("untouched", File.ReadAllText(outside));
        // Reading this name would follow a link. As the text is here but not in the outside file,
        // a file of its own has taken the link's place.
        Assert.Contains("run", File.ReadAllText(PathOf(EventLog.FileName)), StringComparison.Ordinal);
    }

    [Fact]
    public void What_comes_while_a_long_text_is_written_is_kept_at_the_end()
    {
        using (var log = new EventLog(Folder, () => Now, _ => { }) { IsAllowed = true })
        {
            // Some twenty million characters keep the writer busy. The wait below makes sure that
            // writing has begun before the last event comes.
            for (var i = 0; i < 20; i++)
                log.LogEvent("long", ("text", new string('x', 1_000_000)));
            Assert.True(SpinWait.SpinUntil(() => File.Exists(PathOf(EventLog.FileName)), 5000));
            log.LogEvent("last");
        }

        Assert.Contains("last", File.ReadLines(PathOf(EventLog.FileName)).Last(), StringComparison.Ordinal);
    }

    [Fact]
    public void What_the_player_did_while_they_refused_is_in_no_later_report()
    {
        using (var log = new EventLog(Folder, () => Now, _ => { }))
        {
            // Both refused texts end in "the_no", so one search of the report finds either,
            // whether it was kept as a breadcrumb or as a key.
            log.AddBreadcrumb("before_the_no");
            log.SetKey("level", "before_the_no");
            log.IsAllowed = false;
            log.AddBreadcrumb("after_the_no");
            log.IsAllowed = true;
            log.AddBreadcrumb("after_the_yes");
            log.LogFault("fault");
        }

        var report = File.ReadAllText(PathOf(EventLog.FileName));
        Assert.Contains("after_the_yes", report, StringComparison.Ordinal);
        Assert.DoesNotContain("the_no", report, StringComparison.Ordinal);
    }

    [Fact]
    public void What_is_measured_fills_two_files_at_most()
    {
        // Small enough for the runs to pass it several times. The lengths checked below may lie
        // between 1000 and 5000 bytes.
        const int maxBytes = 2000;
        for (var run = 0; run < 6; run++)
        {
            using var log = new EventLog(Folder, () => Now, _ => { }) { IsAllowed = true, MaxBytes = maxBytes };
            for (var i = 0; i < 20; i++)
                log.LogEvent($"run_{run}", ("number", i));
            // Lets the run's events reach the current file before the log is closed and the next
            // run opens it again. The result is not checked: after five seconds the test goes on
            // anyway.
            SpinWait.SpinUntil(() => IsWritten($"run_{run}"), 5000);
        }

        Assert.Equal(
            [EventLog.FileName, EventLog.OlderName],
            Directory.GetFiles(Folder).Select(Path.GetFileName).Order()
        );
        // What comes together is written into one file, even if that leads beyond the limit.
        Assert.All(Directory.GetFiles(Folder), path =>
            Assert.InRange(new FileInfo(path).Length, maxBytes / 2, maxBytes * 2.5)
        );
        // Only the owner may read and write the files. Windows has no such file modes.
        foreach (var path in Directory.GetFiles(Folder))
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));

        bool IsWritten(string text)
        {
            try
            {
                return FilesWith(text).Contains(PathOf(EventLog.FileName));
            }
            catch (IOException)
            {
                // Not there yet, or just getting its older name.
                return false;
            }
        }
    }
}
