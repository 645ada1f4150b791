using System.Text;

namespace Pelloria.Platform.Tests;

/// <summary>Base of tests with a world in a file, and a clock that they set.</summary>
public abstract class WorldTest : IDisposable
{
    /// <summary>The table of e-mail accounts, and the address of the one that tests make.</summary>
    protected const string Accounts = "PL_Useremaildata",
        Address = "mo@example.org";

    /// <summary>The world's file and all that lies beside it.</summary>
    protected string Folder { get; } = Directory.CreateTempSubdirectory("pelloria-world-").FullName;

    protected DateTime Now { get; set; } = new(2026, 1, 7, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>How far the player's time of day is ahead of UTC.</summary>
    protected TimeSpan UtcOffset { get; set; }

    public void Dispose()
    {
        Directory.Delete(Folder, true);
        GC.SuppressFinalize(this);
    }

    protected string PathOf(string file) => Path.Combine(Folder, file);

    /// <param name="levels">How many the game has.</param>
    /// <param name="words">The text of the letter with a new password.</param>
    protected World OpenWorld(int levels = 40, string words = "") =>
        new(
            new WorldOptions
            {
                File = PathOf("world.db"),
                Content = Path.Combine(Sources.Root, "content", "online"),
                Clock = () => Now,
                GetText = id => id == "letter_password" ? words : "",
                LevelCount = () => levels,
                StarScores = StarMarksOf,
                UtcOffset = () => UtcOffset,
            }
        );

    /// <summary>A world in which a player has an e-mail account, with the password "old".</summary>
    protected async Task<World> OpenWorldWithAccount(string player = "home:somebody", string words = "")
    {
        var world = OpenWorld(words: words);
        await world.Tables.Save(
            Accounts,
            new Row
            {
                ["Email_Id"] = Address,
                ["Unique_Id"] = player,
                ["Password"] = Passwords.MakeHash("old"),
            }
        );
        return world;
    }

    /// <summary>Scores that bring one, two and three stars.</summary>
    protected static int[] StarMarksOf(int level) => [level * 500, level * 1000, level * 1200];

    /// <summary>Saves the player's row in the world.</summary>
    /// <param name="level">The newest that the player has reached.</param>
    /// <param name="person">Id under which friends know the player; empty for none.</param>
    protected static Task SaveProfile(World world, string player, int level, string person = "") =>
        world.Tables.Save(
            "PL_UserProfile",
            new Row
            {
                ["Unique_Id"] = player,
                ["FB_Id"] = person.Length > 0 ? person : Value.None,
                ["LastUnlockedLevel"] = level,
            }
        );

    protected static Task<Row?> LoadProfile(World world, string player) =>
        world.Tables.Load("PL_UserProfile", new Row { ["Unique_Id"] = player });

    /// <summary>The player wants to be erased: the world does that at the end of the 8th of January.</summary>
    protected static Task AskForErasure(World world, string player) =>
        world.Tables.Save(
            "Personalizedata_DeleteReq_Info",
            new Row { ["Unique_Id"] = player, ["Delete_Time"] = "2026-01-08 03:00:00" }
        );

    /// <summary>All files of the folder that have a text somewhere.</summary>
    protected List<string> FilesWith(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var files = Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories);
        return [.. files.Where(path => ReadShared(path).AsSpan().IndexOf(bytes) >= 0)];
    }

    /// <summary>Reads a file that the world may be writing.</summary>
    private static byte[] ReadShared(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }
}
