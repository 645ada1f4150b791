using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>The game looks for the program that shows pages of the web.</summary>
public sealed class BrowserTests : StageTest
{
    /// <summary>
    /// Folders to search may be relative to where the game was started, or empty: those are left out. So is a file that
    /// is no program.
    /// </summary>
    [Fact]
    public void No_program_from_the_folder_in_which_the_game_was_started_takes_the_browsers_place()
    {
        if (OperatingSystem.IsWindows())
            return;
        var home = Directory.CreateTempSubdirectory("pelloria-path-").FullName;
        MakeFile("notes", UnixFileMode.UserRead);
        MakeFile("programs", UnixFileMode.UserRead | UnixFileMode.UserExecute);

        var relative = Path.GetRelativePath(Environment.CurrentDirectory, Path.Combine(home, "programs"));
        Assert.Equal(
            Path.Combine(home, "programs", "browse"),
            Browser.FindProgram("browse", $"{relative}::{home}/none:{home}/notes:{home}/programs")
        );
        Assert.Null(Browser.FindProgram("browse", $"{relative}:{home}/notes"));
        DeleteFolder(home);

        void MakeFile(string folder, UnixFileMode mode)
        {
            var file = Path.Combine(Directory.CreateDirectory(Path.Combine(home, folder)).FullName, "browse");
            File.WriteAllText(file, "");
            File.SetUnixFileMode(file, mode);
        }
    }
}
