using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>
/// The file with warnings and errors that a player in trouble can send. It is written without any consent, stays small,
/// and is erased with everything else.
/// </summary>
public sealed class LogFileTests : StageTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-log-").FullName;

    public override void Dispose()
    {
        base.Dispose();
        DeleteFolder(folder);
    }

    [Fact]
    public void Each_start_notes_what_went_wrong_and_the_one_before_is_kept()
    {
        ConsentController.Consent.SetPersonalDataAnswer(isAllowed: false, isFinal: true);
        foreach (var start in new[] { "first", "second", "third" })
        {
            using var log = LogFile.Open(folder);
            Log.Info($"{start} talk");
            Log.Warn($"{start} warning");
            Log.Error($"{start} error");
        }

        Log.Error("after the end");
        Assert.Equal(["Warning: third warning", "Error: third error"], Notes(LogFile.Name));
        Assert.Equal(["Warning: second warning", "Error: second error"], Notes(LogFile.OlderName));

        // The file of this name tells that the player is to be erased.
        File.WriteAllText(Path.Combine(folder, "erase-all"), "");
        Assert.True(PlayerErasure.DeleteMarkedData(folder));
        Assert.Empty(Directory.GetFiles(folder));
    }

    [Fact]
    public void A_flood_of_faults_ends_at_the_limit_and_keeps_the_first()
    {
        const int mostBytes = 5000;
        using var log = LogFile.Open(folder, mostBytes);
        for (var i = 0; i < 1000; i++)
            Log.Error($"fault {i}");
        Assert.InRange(new FileInfo(Path.Combine(folder, LogFile.Name)).Length, mostBytes - 100, mostBytes);
        Assert.Equal("Error: fault 0", Notes(LogFile.Name)[0]);
    }

    /// <param name="pause">Milliseconds until the same fault is noted again.</param>
    /// <param name="times">How often it is noted.</param>
    [Theory]
    [InlineData(60_000, 1)]
    [InlineData(0, 100)]
    public void A_fault_of_each_frame_is_noted_once_until_some_time_has_passed(long pause, int times)
    {
        using var log = LogFile.Open(folder, repeatPause: pause);
        for (var i = 0; i < 100; i++)
            Log.Error("in each frame");
        Log.Error("later");
        Assert.Equal([.. Enumerable.Repeat("Error: in each frame", times), "Error: later"], Notes(LogFile.Name));
    }

    [Fact]
    public void The_way_to_the_players_home_is_not_told()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        using var log = LogFile.Open(folder);
        Log.Error($"No {home}/art, nor {new Uri(Path.Combine(home, "page.html"))}");
        // Addresses of Windows have one slash more.
        var slash = OperatingSystem.IsWindows() ? "/" : "";
        Assert.Equal($"Error: No ~/art, nor file://{slash}~/page.html", Notes(LogFile.Name)[0]);
    }

    [Fact]
    public void Who_reads_that_nothing_could_be_saved_reads_that_it_was_saved_later()
    {
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test with { DataFolder = folder });
        using var log = LogFile.Open(folder);
        // A folder in the place of the new file keeps it from being written.
        var barrier = Directory.CreateDirectory(Path.Combine(folder, "settings.json.new")).FullName;
        Settings.SetInt("level", 5);
        Assert.False(PlayerFiles.Current.Flush());
        Directory.Delete(barrier);
        Assert.True(PlayerFiles.Current.Flush());

        Assert.StartsWith("Error: settings.json could not be saved", Notes(LogFile.Name)[0]);
        Assert.Equal("Warning: What waited for the disk is saved", Notes(LogFile.Name)[^1]);
    }

    /// <summary>
    /// The lines of a log without their times, and without the first one, which is about the machine.
    /// </summary>
    private string[] Notes(string name)
    {
        // The game may still have the file open.
        using var file = new StreamReader(
            new FileStream(Path.Combine(folder, name), FileMode.Open, FileAccess.Read, FileShare.ReadWrite)
        );
        return
        [
            .. file.ReadToEnd()
                .Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                .Skip(1)
                .Select(line => line["2026-01-01 00:00:00 ".Length..]),
        ];
    }
}
