using System.Diagnostics;
using Pelloria.Game;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>
/// Starts the program where it can't keep the player's progress, or lacks files. It must say so and end, and leave the
/// progress alone.
/// </summary>
[Collection("content folder")]
public sealed class RefusedStartTests
{
    [Fact]
    public void A_player_who_has_no_home_that_can_be_written_reads_why_the_game_does_not_start()
    {
        // No folder can be made below a file.
        AssertRefused(Path.Combine(Environment.ProcessPath!, "home"), "Error: Pelloria cannot keep your progress in ");
    }

    [Fact]
    public void A_player_who_has_a_save_that_cannot_be_finished_reads_why_the_game_does_not_start()
    {
        var home = Directory.CreateTempSubdirectory("pelloria-home-").FullName;
        var data = Path.Combine(home, "Pelloria");
        // Like a file that another program holds, a folder cannot be replaced.
        Directory.CreateDirectory(Path.Combine(data, "settings.json"));
        File.WriteAllText(Path.Combine(data, "settings.json.new"), "{}");
        File.WriteAllText(Path.Combine(data, "saving.txt"), "settings.json");
        AssertRefused(home, "Error: Pelloria has not finished saving your progress in ");
        Directory.Delete(home, true);
    }

    /// <summary>
    /// A file that not even an administrator may read, who runs some tests. Most Linux systems have it.
    /// </summary>
    private const string Forbidden = "/proc/sys/vm/compact_memory";

    [Theory]
    [InlineData("LevelData.xml", true)]
    [InlineData("identity", true)]
    [InlineData("notes.xml", false)]
    [InlineData("log.txt.bak", false)]
    public void Files_of_the_progress_that_the_player_may_not_read_are_found(string name, bool isProgress)
    {
        if (!File.Exists(Forbidden))
            return;
        var home = MakeHomeWithForbidden(name);
        var progress = Path.Combine(home, "Pelloria");
        Assert.Equal(isProgress ? Path.Combine(progress, name) : null, PlayerFolder.FindUnreadableFile(progress));
        Directory.Delete(home, true);
    }

    [Fact]
    public void Progress_that_the_player_may_not_read_is_not_begun_anew()
    {
        if (!File.Exists(Forbidden))
            return;
        var home = MakeHomeWithForbidden("identity");
        var file = Path.Combine(home, "Pelloria", "identity");
        AssertRefused(home, $"Error: Pelloria may not read a file of your progress:\n\n{file}\n");
        Directory.Delete(home, true);
    }

    /// <summary>
    /// Beside the file that can't be read lie a link to nowhere and a damaged file, which do no harm.
    /// </summary>
    private static string MakeHomeWithForbidden(string name)
    {
        var home = Directory.CreateTempSubdirectory("pelloria-home-").FullName;
        var progress = Directory.CreateDirectory(Path.Combine(home, "Pelloria")).FullName;
        File.CreateSymbolicLink(Path.Combine(progress, name), Forbidden);
        File.CreateSymbolicLink(Path.Combine(progress, "UserData.xml"), Path.Combine(home, "nowhere"));
        File.WriteAllText(Path.Combine(progress, "settings.json"), "{ damaged");
        return home;
    }

    /// <param name="missing">A file of the game's content; all of it, if this is empty.</param>
    /// <param name="leftOfIt">The beginning of a file that was cut off.</param>
    [Theory]
    [InlineData("", null)]
    [InlineData("data/VerificationData.json", null)]
    [InlineData("data/VerificationData.json", """{ "AllVerificationKeysData": [ { "_fieldName": "Version", "_fi""")]
    public void A_player_who_has_half_a_game_reads_what_is_missing_and_keeps_their_progress(
        string missing,
        string? leftOfIt
    )
    {
        // Without its key the game can't tell this from an enciphered file.
        var levels = Convert.ToBase64String("the player's levels"u8);
        var home = Directory.CreateTempSubdirectory("pelloria-home-").FullName;
        var content = Path.Combine(home, "half");
        var progress = Directory.CreateDirectory(Path.Combine(home, "Pelloria")).FullName;
        File.WriteAllText(Path.Combine(progress, "LevelData.xml"), levels);
        if (missing.Length > 0)
            Directory.CreateDirectory(Path.Combine(content, "templates"));
        if (leftOfIt is not null)
            File.WriteAllText(
                Path.Combine(
                    Directory.CreateDirectory(Path.Combine(content, "data")).FullName,
                    "VerificationData.json"
                ),
                leftOfIt
            );
        AssertRefused(home, $"\n\n{Path.Combine(content, missing)}\n", "--content", content);
        Assert.Equal(levels, File.ReadAllText(Assert.Single(Directory.GetFiles(progress, "*.xml*"))));
        // Whoever asks for help sends the log, and the program knows its version without its content.
        var version = GameData.Load<BuildValues>("VerificationData")!.All.Find(value => value.Name == "Version")!.Value;
        if (OperatingSystem.IsLinux())
            Assert.Contains($" Pelloria {version} on ", File.ReadLines(Path.Combine(progress, LogFile.Name)).First());
        Directory.Delete(home, true);
    }

    [Fact]
    public void Files_that_are_not_there_or_empty_are_missing_and_edited_or_added_ones_are_not()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-files-").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "art", "deep"));
        File.WriteAllText(Path.Combine(folder, "edited {c}.svg"), "mine");
        File.WriteAllText(Path.Combine(folder, "art/deep/whole.svg"), "whole");
        File.WriteAllText(Path.Combine(folder, "art/empty.svg"), "");
        File.WriteAllText(Path.Combine(folder, "art/added.svg"), "new");

        // The files that the game should have. Their list may have been made on another system, with other slashes.
        string[] names =
        [
            "edited {c}.svg",
            "art/deep/whole.svg",
            "art\\deep\\whole.svg",
            "art/empty.svg",
            "gone/with/its folder.svg",
        ];
        Assert.Equal(
            ["art/empty.svg", "gone/with/its folder.svg"],
            MissingFiles.Find(folder, names).Select(path => Path.GetRelativePath(folder, path).Replace('\\', '/'))
        );
        Assert.Equal(names.Length, MissingFiles.Find(Path.Combine(folder, "nowhere"), names).Count);
        // The tests have this library, by whatever name the system gives to it.
        Assert.Equal(
            [Path.Combine(folder, "gone.so")],
            MissingFiles.FindLibraries(folder, ["edited {c}.svg", "libSkiaSharp", "gone.so"])
        );
        Directory.Delete(folder, true);
    }

    /// <summary>The program writes the reason, and ends with a fault.</summary>
    /// <param name="home">Where the player's files lie.</param>
    private static void AssertRefused(string home, string reason, params string[] options)
    {
        // Elsewhere no variable leads to another home.
        if (!OperatingSystem.IsLinux())
            return;
        var start = new ProcessStartInfo("dotnet") { RedirectStandardError = true, UseShellExecute = false };
        string[] arguments = [Path.Combine(AppContext.BaseDirectory, "Pelloria.dll"), "--after", "1", .. options];
        foreach (var argument in arguments)
            start.ArgumentList.Add(argument);
        start.Environment["XDG_DATA_HOME"] = home;
        using var game = Process.Start(start)!;
        Assert.Contains(reason, game.StandardError.ReadToEnd());
        game.WaitForExit();
        Assert.Equal(1, game.ExitCode);
    }
}
