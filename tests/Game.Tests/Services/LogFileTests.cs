using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>
/// What a player in trouble can send: it is there without any consent, stays small, and goes with everything else.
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
        ConsentController.NotePersonalData(isAllowed: false, isFinal: true);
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
        File.WriteAllText(Path.Combine(folder, "erase-all"), "");
        Assert.True(PlayerErasure.Finish(folder));
        Assert.Empty(Directory.GetFiles(folder));
    }

    [Fact]
    public void A_flood_of_faults_ends_at_the_limit_and_keeps_the_first()
    {
        const int most = 5000;
        using var log = LogFile.Open(folder, most);
        for (var i = 0; i < 1000; i++)
            Log.Error($"fault {i}");
        Assert.InRange(new FileInfo(Path.Combine(folder, LogFile.Name)).Length, most - 100, most);
        Assert.Equal("Error: fault 0", Notes(LogFile.Name)[0]);
    }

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
        Assert.Equal(
            $"Error: No ~/art, nor file://{(OperatingSystem.IsWindows() ? "/" : "")}~/page.html",
            Notes(LogFile.Name)[0]
        );
    }

    [Fact]
    public void Who_reads_that_nothing_could_be_saved_reads_that_it_was_saved_later()
    {
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test with { DataFolder = folder });
        using var log = LogFile.Open(folder);
        var barrier = Directory.CreateDirectory(Path.Combine(folder, "settings.json.new")).FullName;
        Settings.SetInt("level", 5);
        Assert.False(PlayerFiles.Current.Flush());
        Directory.Delete(barrier);
        Assert.True(PlayerFiles.Current.Flush());
        Assert.StartsWith("Error: settings.json could not be saved", Notes(LogFile.Name)[0]);
        Assert.Equal("Warning: What waited for the disk is saved", Notes(LogFile.Name)[^1]);
    }

    /// <summary>Without the times, and the line about the machine.</summary>
    private string[] Notes(string name)
    {
        // It may still be written.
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
