using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>Writing files that must not be lost, while other programs or links are in the way.</summary>
public sealed class SafeFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-files-").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>Windows moves and deletes nothing that is open. Other systems do.</summary>
    [Fact]
    public void What_another_program_reads_for_a_moment_is_saved_all_the_same()
    {
        var coins = PathOf("coins");
        var levels = PathOf("levels");
        var old = PathOf("old");
        SafeFile.WriteAtomically(
            folder,
            [(coins, file => file.Write("1"u8)), (levels, file => file.Write("1"u8)), (old, file => file.Write("1"u8))]
        );

        WhileReading([coins, levels, old], () =>
            SafeFile.WriteAtomically(
                folder,
                [(coins, file => file.Write("2"u8)), (levels, file => file.Write("2"u8))],
                old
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
}
