using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Settings and other files of the player. None is lost or half written, whenever the program ends and whatever is
/// wrong with the disk.
/// </summary>
public sealed class SettingsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-settings-").FullName;
    private Stage stage;

    public SettingsTests() => stage = NewStage();

    private string SettingsFile => Path.Combine(folder, "settings.json");

    private Stage NewStage() => new(StageOptions.Test with { DataFolder = folder });

    private void Restart()
    {
        stage.Dispose();
        stage = NewStage();
    }

    public void Dispose()
    {
        stage.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Values_outlive_the_program_and_absence_is_not_zero()
    {
        Settings.SetInt("level", 0);
        Settings.SetFloat("volume", 1);
        Settings.SetText("name", "Ånn \"the\" 1st\n");
        Settings.SetFloat("tiny", 1e-30f);
        Settings.SetInt("old", 5);
        Settings.Delete("old");
        Restart();
        Assert.True(Settings.Has("level"));
        Assert.Equal(0, Settings.GetInt("level", 7));
        Assert.Equal(1f, Settings.GetFloat("volume"));
        Assert.Equal("Ånn \"the\" 1st\n", Settings.GetText("name"));
        Assert.Equal(1e-30f, Settings.GetFloat("tiny"));
        Assert.False(Settings.Has("old"));
        Assert.Equal(7, Settings.GetInt("old", 7));
        Assert.Equal(3, Settings.GetInt("name", 3));
        Settings.Replace(_ => true, []);
        Restart();
        Assert.False(Settings.Has("level"));
    }

    [Fact]
    public void A_change_saves_itself_without_a_proper_end()
    {
        Settings.SetInt("level", 12);
        stage.Step();
        Assert.True(SpinWait.SpinUntil(() => File.Exists(SettingsFile), 5000));
        Assert.Contains("12", File.ReadAllText(SettingsFile));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(SettingsFile));
    }

    [Fact]
    public void Reading_a_file_waits_only_for_that_file_to_be_saved()
    {
        // The disk takes its time with the first file.
        var files = PlayerFiles.Current;
        using var begun = new ManualResetEventSlim();
        using var disk = new ManualResetEventSlim();
        var waits = true;
        files.Save("slow/a.txt", () => file =>
            {
                begun.Set();
                waits = !disk.Wait(10_000);
                file.Write("new"u8);
            });
        stage.Step();
        begun.Wait();
        files.Save("next.txt", () => file => file.Write("next"u8));
        Assert.Null(files.Read("other.txt", text => text));
        Assert.False(files.Exists("other.txt") || files.FolderExists("other"));
        disk.Set();
        Assert.Equal("new", files.Read("slow/a.txt", text => text));
        Assert.Equal("next", files.Read("next.txt", text => text));
        Assert.True(files.FolderExists("slow") && !waits);
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"level\": 1")]
    [InlineData("{\"level\": [1]}")]
    [InlineData("{\"volume\": 1e999}")]
    public void A_damaged_file_is_kept_and_the_version_before_it_is_used(string damage)
    {
        Settings.SetInt("level", 1);
        Settings.Save();
        Settings.SetInt("level", 2);
        stage.Dispose();
        File.WriteAllText(SettingsFile, damage);
        var errors = Log.ErrorCount;
        stage = NewStage();
        Assert.Equal(1, Settings.GetInt("level"));
        Assert.Equal(errors + 1, Log.ErrorCount);
        Assert.Equal(damage, File.ReadAllText(SettingsFile + ".damaged"));
        Settings.SetInt("level", 3);
        Restart();
        Assert.Equal(3, Settings.GetInt("level"));
    }

    /// <summary>
    /// New versions are written beside the old files, and then a list of them. If the program is killed before the list
    /// is there, all files stay old. If it is killed later, the next start puts all new ones in place.
    /// </summary>
    [Theory]
    [InlineData(false, "old old")]
    [InlineData(true, "new new")]
    public void Files_that_belong_together_are_renewed_together_or_not_at_all(bool isListed, string expected)
    {
        string[] paths = [Path.Combine(folder, "coins"), Path.Combine(folder, "given")];
        SafeFile.WriteAtomically(
            folder,
            [.. paths.Select(path => (path, (Action<Stream>)(file => file.Write("old"u8))))]
        );
        File.WriteAllText(paths[0] + ".new", "new");
        File.WriteAllText(paths[1] + ".new", "new");
        if (isListed)
        {
            File.WriteAllText(Path.Combine(folder, "saving.txt"), "coins\ngiven");
            File.Move(paths[0] + ".new", paths[0], true);
        }

        Restart();
        Settings.Save();
        Assert.Equal(expected, string.Join(' ', paths.Select(File.ReadAllText)));
        Assert.False(File.Exists(Path.Combine(folder, "saving.txt")));
    }

    /// <summary>A save may also delete a folder whose files have moved to another place.</summary>
    /// <param name="isCut">The program ends in the middle of the save, and the next start finishes it.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_folder_is_deleted_only_after_the_save_that_replaces_it(bool isCut)
    {
        var left = Directory.CreateDirectory(Path.Combine(folder, "left", "ann")).FullName;
        File.WriteAllText(Path.Combine(left, "coins"), "hers");

        // A folder where the new file should be written makes the save fail.
        var barrier = Path.Combine(folder, "coins.new");
        Directory.CreateDirectory(barrier);
        var files = PlayerFiles.Current;
        files.Save("coins", () => file => file.Write("hers"u8));
        files.DeleteAtFrameEnd("left/ann");
        Assert.False(files.Flush());
        Assert.True(Directory.Exists(left));

        Directory.Delete(barrier);
        if (isCut)
        {
            File.WriteAllText(barrier, "hers");
            File.WriteAllText(Path.Combine(folder, "saving.txt"), "coins\n- left/ann");
            SafeFile.FinishInterruptedWrite(folder);
        }
        else
            Assert.True(files.Flush());

        Assert.Equal("hers", File.ReadAllText(Path.Combine(folder, "coins")));
        Assert.False(Directory.Exists(left));
    }

    /// <summary>The disk takes nothing for a while: all that happens meanwhile is written together.</summary>
    [Fact]
    public void A_file_that_is_saved_again_after_it_was_deleted_stays()
    {
        var barrier = Path.Combine(folder, "coins.new");
        Directory.CreateDirectory(barrier);
        var files = PlayerFiles.Current;
        files.DeleteAtFrameEnd("team");
        files.Save("coins", () => file => file.Write("hers"u8));
        Assert.False(files.Flush());
        files.Save("team", () => file => file.Write("new"u8));
        Assert.False(files.Flush());

        Directory.Delete(barrier);
        Assert.True(files.Flush());
        Assert.Equal("new", File.ReadAllText(Path.Combine(folder, "team")));
    }
}
