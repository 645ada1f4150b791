using Pelloria.Testing;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>Writing files that must not be lost, while other programs or links are in the way.</summary>
public sealed class SafeFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-files-").FullName;

    /// <summary>The player's folder, and one beside it where nothing may change.</summary>
    private readonly string own,
        other;

    public SafeFileTests()
    {
        own = Directory.CreateDirectory(PathOf("own")).FullName;
        other = Directory.CreateDirectory(PathOf("own-other")).FullName;
    }

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>Windows moves and deletes nothing that is open. Other systems do.</summary>
    [Fact]
    public void What_another_program_reads_for_a_moment_is_saved_all_the_same()
    {
        var coins = PathOf("coins");
        var levels = PathOf("levels");
        var outdated = PathOf("outdated");
        SafeFile.WriteAtomically(
            folder,
            [
                (coins, file => file.Write("1"u8)),
                (levels, file => file.Write("1"u8)),
                (outdated, file => file.Write("1"u8)),
            ]
        );

        WhileReading([coins, levels, outdated], () =>
            SafeFile.WriteAtomically(
                folder,
                [(coins, file => file.Write("2"u8)), (levels, file => file.Write("2"u8))],
                toDelete: [outdated]
            )
        );
        WhileReading([coins], () => SafeFile.WriteWithoutBackup(coins, "3"u8.ToArray()));

        Assert.Equal("3", File.ReadAllText(coins));
        Assert.Equal("2", File.ReadAllText(levels));
        Assert.Equal(
            ["coins", "coins.bak", "levels", "levels.bak"],
            Directory.GetFiles(folder).Select(Path.GetFileName).Order(StringComparer.Ordinal)
        );
    }

    /// <summary>A player's folder may come from somebody else, who has put a link where the game writes.</summary>
    [Fact]
    public void No_save_follows_a_link_out_of_the_folder()
    {
        var outside = PathOf("outside");
        var settings = PathOf("settings");
        File.WriteAllText(outside, "untouched");
        File.CreateSymbolicLink(settings + ".new", outside);

        SafeFile.WriteText(settings, "mine");

        Assert.Equal("untouched", File.ReadAllText(outside));
        Assert.Equal("mine", File.ReadAllText(settings));
    }

    /// <summary>
    /// The list may come from somebody else, with the player's folder. A line that begins with "-" names what is to be
    /// deleted.
    /// </summary>
    [Fact]
    public void A_list_of_what_is_to_be_saved_reaches_nothing_outside_its_folder()
    {
        File.WriteAllText(Path.Combine(own, "song"), "mine");
        string[] list =
        [
            "../own-other/old",
            Path.Combine(other, "old"),
            "\0\0",
            "- ../own-other/kept",
            $"- {Path.Combine(other, "kept")}",
            "- .",
            "- ./",
            "- ..",
            "- ",
        ];
        AssertReachesNothing(string.Join('\n', list));
        Assert.Equal(["song"], Directory.GetFileSystemEntries(own).Select(Path.GetFileName));
    }

    [LinkFact]
    public void A_list_of_what_is_to_be_saved_reaches_nothing_behind_a_link()
    {
        Directory.CreateSymbolicLink(Path.Combine(own, "link"), other);
        AssertReachesNothing("link/old\n- link/kept");
        Assert.Equal(["link"], Directory.GetFileSystemEntries(own).Select(Path.GetFileName));
    }

    [Fact]
    public void A_write_that_fails_leaves_the_old_file_and_is_not_reported_as_done()
    {
        var path = PathOf("profile");
        SafeFile.WriteText(path, "good");
        Directory.CreateDirectory(path + ".new");
        Assert.ThrowsAny<Exception>(() => SafeFile.WriteText(path, "lost"));
        Assert.Equal("good", SafeFile.ReadText(path, text => text));
    }

    private string PathOf(string name) => Path.Combine(folder, name);

    /// <summary>
    /// Saves while another program has these files open, which closes them a tenth of a second later.
    /// </summary>
    private static void WhileReading(string[] paths, Action save)
    {
        var readers = Array.ConvertAll(paths, File.OpenRead);
        var end = Task.Delay(100)
            .ContinueWith(_ => Array.ForEach(readers, reader => reader.Dispose()), TaskScheduler.Default);
        save();
        end.Wait();
    }

    /// <summary>Finishes a save with this list, which must leave the files beside the folder as they are.</summary>
    private void AssertReachesNothing(string list)
    {
        string[] files = [Path.Combine(other, "kept"), Path.Combine(other, "old"), Path.Combine(other, "old.new")];
        foreach (var file in files)
            File.WriteAllText(file, Path.GetFileName(file));
        File.WriteAllText(Path.Combine(own, "saving.txt"), list);
        SafeFile.FinishInterruptedWrite(own);
        Assert.Equal("kept old old.new", string.Join(' ', files.Select(File.ReadAllText)));
    }
}
