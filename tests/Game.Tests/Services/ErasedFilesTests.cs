using Pelloria.Engine;
using Pelloria.Testing;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>Which files go when all data of a player are erased. Those that are not the game's stay.</summary>
public sealed class ErasedFilesTests : WindowPlayTest
{
    /// <summary>This file says that the erasure has begun and must be finished.</summary>
    private const string Mark = "erase-all";

    /// <summary>The names of files that the game is just saving, together.</summary>
    private const string StartedSave = "saving.txt";

    /// <summary>Files of the player's own in the game's folder.</summary>
    private static readonly string[] ForeignFiles =
    [
        "notes.txt",
        // These have names like the game's.
        "settings.json.old",
        "my settings.json",
        // And these lie in folders that the game has, or could have.
        "outbox/song.txt",
        "left/mine/LevelData.xml",
        "other/settings.json",
    ];

    [Fact]
    public void Files_of_the_players_own_stay_and_what_is_saved_at_the_end_goes()
    {
        OpenMap(level: 5);
        var folder = Stage.DataFolder!;
        foreach (var name in ForeignFiles)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, name))!);
            File.WriteAllText(Path.Combine(folder, name), "mine");
        }

        PlayerErasure.Start();
        Wallet.Add(100);
        Stage.Dispose();
        Assert.True(PlayerErasure.DeleteMarkedData(folder));

        var rest = Directory
            .GetFiles(folder, "*", SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(folder, path).Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
        Assert.Equal(ForeignFiles.Order(StringComparer.Ordinal), rest);
    }

    [Fact]
    public void An_erasure_cut_short_is_ended_by_the_next_start()
    {
        OpenMap(level: 5);
        var folder = Stage.DataFolder!;
        PlayerErasure.Start();
        Stage.Dispose();
        var files = Directory.GetFiles(folder).Where(path => !path.EndsWith(Mark, StringComparison.Ordinal)).ToArray();
        Assert.True(files.Length > 4);

        // It was cut short after a few files, and in the middle of a save.
        foreach (var file in files[..3])
            File.Delete(file);
        File.WriteAllText(Path.Combine(folder, StartedSave), "settings.json\nUserData.xml");
        File.WriteAllText(Path.Combine(folder, "settings.json.new"), "{}");

        Assert.True(PlayerErasure.DeleteMarkedData(folder));
        Assert.Empty(Directory.GetFiles(folder));
    }

    [LinkFact]
    public void What_lies_behind_a_link_is_somebody_elses()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-erased-").FullName;
        var elsewhere = Directory.CreateTempSubdirectory("pelloria-elsewhere-").FullName;
        var foreign = Path.Combine(elsewhere, "2026-01-01 10-00-00.txt");
        File.WriteAllText(foreign, "mine");
        Directory.CreateSymbolicLink(Path.Combine(folder, "outbox"), elsewhere);
        File.WriteAllText(Path.Combine(folder, Mark), "");

        Assert.True(PlayerErasure.DeleteMarkedData(folder));
        Assert.Empty(Directory.GetFiles(folder));
        Assert.True(File.Exists(foreign));
        Directory.Delete(folder, true);
        Directory.Delete(elsewhere, true);
    }
}
