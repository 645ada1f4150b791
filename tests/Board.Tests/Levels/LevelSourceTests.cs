using System.Text;
using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

public sealed class LevelSourceTests : LevelTest, IDisposable
{
    private readonly string content = Directory.CreateTempSubdirectory("pelloria-levels-").FullName;
    private readonly string before = ContentFolder.Root;

    public override void Dispose()
    {
        base.Dispose();
        ContentFolder.Root = before;
        Directory.Delete(content, true);
    }

    [Theory]
    [InlineData(12, 2, "Level-12.xml Level-12_SPL.xml", "Regular Level-12")]
    [InlineData(12, 3, "Level-12.xml Level-12_SPL.xml", "Special Level-12_SPL")]
    [InlineData(12, 3, "Level-12.xml Level-12_SP.xml Level-12_1.xml", "SuperEasy Level-12_SP")]
    [InlineData(12, 3, "Level-12.xml Level-12_1.xml", "Regular Level-12")]
    [InlineData(45, 4, "Level-45.xml Level-45_SPL.xml", "Regular Level-45")]
    [InlineData(45, 5, "Level-45.xml Level-45_SPL.xml", "Special Level-45_SPL")]
    [InlineData(200, 8, "Level-200.xml Level-200_SPL.xml", "Regular Level-200")]
    [InlineData(200, 9, "Level-200.xml Level-200_SPL.xml", "Special Level-200_SPL")]
    [InlineData(12, 0, "Level-12.xml stored:Level-12_SPL", "Server_Special Level-12")]
    [InlineData(12, 0, "Level-12.xml damaged:Level-12_SPL", "Regular Level-12")]
    [InlineData(12, 0, "cut:Level-12.xml Level-12_SPL.xml", "Special Level-12_SPL")]
    [InlineData(12, 0, "Level-12.xml stored:Level-12", "Server_Regular Level-12")]
    [InlineData(12, 0, "Level-12.xml added:Level-12", "Runtime_Episode_Regular Level-12")]
    [InlineData(12, 0, "Level-12.xml formerly-added:Level-12", "Regular Level-12")]
    public void Form_of_a_level_depends_on_lost_tries_and_on_what_is_there(
        int level,
        int retries,
        string files,
        string labels
    )
    {
        var reader = PrepareFrom(files, level);
        UserProfile.Instance.AddLevelRecord(level, "");
        UserProfile.Instance.GetLevelRecord(level, "")!.LevelRetry = retries;
        Assert.NotNull(reader.LoadDocument());
        Assert.Equal(labels, $"{LevelScreen.Instance!.LevelForm} {LevelScreen.Instance!.LevelName}");
    }

    [Fact]
    public void A_faulty_download_is_passed_over_until_another_one_is_stored()
    {
        PrepareFrom("Level-12.xml stored:Level-12_SPL", 12);
        LevelController.Instance!.StartRoutine(LevelController.Instance!.LoadLevel());
        Stage.Step();
        Assert.True(LevelController.Instance == null);
        Assert.Equal("Regular", LevelReader.ChooseSource().Form);
        CloudGateway.Instance.SaveLevelFile(
            DataEncryptor.GetStoredName("Level-12_SPL.xml"),
            XDocument.Parse("<Level/>")
        );
        Assert.Equal("Server_Special", LevelReader.ChooseSource().Form);
    }

    /// <summary>Where none can be played the player hears so again.</summary>
    [Fact]
    public void The_next_try_at_a_faulty_level_plays_its_other_form()
    {
        PrepareFrom("Level-12.xml Level-12_SPL.xml", 12);
        foreach (var next in (string[])["Special", "Regular"])
        {
            LevelController.Instance!.StartRoutine(LevelController.Instance!.LoadLevel());
            Stage.Step();
            Assert.Equal(next, LevelReader.ChooseSource().Form);
            Prepare(level: 12);
        }
    }

    [Theory]
    [InlineData("event/Level-57_5-p2-s2-upper.xml")]
    [InlineData("cut:event/Level-57_5-p2-s2-upper.xml event/Level-57_5-p2-s2.xml")]
    public void Tournament_level_plays_the_file_of_another_number_part_and_slot(string files)
    {
        var reader = PrepareFrom(files, 23);
        var tournaments = TournamentManager.Instance;
        tournaments.Enter();
        tournaments.TryCountRepeat();
        tournaments.Activate(TournamentType.Level_5);
        tournaments.LevelOrder[23] = 57;
        LevelTournamentManager.Instance.PlayLevelsOf(tier: 2, set: 4);
        Assert.NotNull(reader.LoadDocument());
        Assert.Equal(2, LevelTournamentManager.Instance.CurrentSet);
    }

    [Theory]
    [InlineData("1-30=3;31-60=5", 31, 5)]
    [InlineData("", 31, 9)]
    [InlineData("nonsense;5-6;31-40=x;30-32=4", 31, 4)]
    public void Wrong_entries_of_the_retry_table_are_left_out(string table, int level, int expected)
    {
        var reader = Prepare();
        FirebaseController.Instance.Config.EasierFormRetriesByLevel = table;
        Assert.Equal(expected, LevelReader.GetRetriesNeeded(level, LevelType.Special));
        Assert.Equal(-1, LevelReader.GetRetriesNeeded(level, LevelType.Regular));
    }

    [Theory]
    [InlineData("../secret")]
    [InlineData("a/b")]
    [InlineData("a\\b")]
    public void Names_from_the_editor_never_leave_the_data_folder(string name)
    {
        var folder = Directory.CreateDirectory(Path.Combine(content, "data")).FullName;
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test with { DataFolder = folder });
        File.WriteAllText(Path.Combine(content, "secret.xml"), "<Level/>");
        var reader = Prepare();
        GameEditor.IsMakingLevels = true;
        EditedLevel.Rename(name);
        Assert.Null(reader.LoadDocument());
    }

    private LevelReader PrepareFrom(string files, int level)
    {
        var reader = Prepare(level: level);
        Directory.CreateDirectory(Path.Combine(content, "levels/event"));
        foreach (var file in files.Split(' '))
        {
            var (place, name) = file.Split(':') is [var p, var n] ? (p, n) : ("", file);
            var stored = DataEncryptor.GetStoredName(name + ".xml");
            var text = place is "damaged" or "cut" ? "<Level" : "<Level/>";
            LevelReader.TryDownloadAgain(stored, Constants.LastLevelFileVersion);
            if (place == "added")
                UserProfile.Instance.BuiltInEpisodeCount = 0;
            if (place is "" or "cut")
                File.WriteAllText(Path.Combine(content, "levels", name), text);
            else
                PlayerFiles.Current.Save(
                    place.EndsWith("added", StringComparison.Ordinal)
                        ? AddedEpisodes.Instance.DirectoryName + "/" + stored
                        : stored,
                    () => DataEncryptor.Enciphered(file => file.Write(Encoding.UTF8.GetBytes(text)))
                );
        }

        PlayerFiles.Current.Flush();
        ContentFolder.Root = content;
        return reader;
    }
}
