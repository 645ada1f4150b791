using System.Text;
using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// From which file a level is read. It may have easier forms, for players who have lost it often, and newer files may
/// have been downloaded.
/// </summary>
public sealed class LevelSourceTests : LevelTest, IDisposable
{
    /// <summary>A folder in place of the game's own content.</summary>
    private readonly string content = Directory.CreateTempSubdirectory("pelloria-levels-").FullName;
    private readonly string before = ContentFolder.Root;

    public override void Dispose()
    {
        base.Dispose();
        ContentFolder.Root = before;
        Directory.Delete(content, true);
    }

    /// <summary>
    /// The special form ("_SPL") is due after three lost tries up to level 30, after five up to level 60, and after
    /// nine later on.
    /// </summary>
    /// <param name="files">What is there, as <see cref="PrepareFrom"/> explains it.</param>
    /// <param name="expected">The form, and the name of its file.</param>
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
        int lostTries,
        string files,
        string expected
    )
    {
        PrepareFrom(files, level);
        LevelRecords.Add(level, "");
        LevelRecords.Find(level, "")!.LevelRetry = lostTries;
        var source = LevelSource.ForCurrentLevel();
        Assert.NotNull(source.Document);
        Assert.Equal(expected, $"{source.Form} {source.Name}");
    }

    [Fact]
    public void A_faulty_download_is_passed_over_until_another_one_is_stored()
    {
        // The game fails to open the downloaded form, and takes note of that.
        PrepareFrom("Level-12.xml stored:Level-12_SPL", level: 12);
        LevelController.Instance!.StartRoutine(LevelController.Instance!.LoadLevel());
        Stage.Step();
        Assert.True(LevelController.Instance == null);
        Assert.Equal("Regular", LevelSource.ForCurrentLevel().Form);

        // A new download has its own chance.
        var storedName = DataEncryptor.GetStoredName("Level-12_SPL.xml");
        DownloadedLevels.Save(storedName, XDocument.Parse("<Level/>"));
        Assert.Equal("Server_Special", LevelSource.ForCurrentLevel().Form);
    }

    /// <summary>If no form can be played, the first comes again, and the player is told once more.</summary>
    [Fact]
    public void The_next_try_at_a_faulty_level_plays_its_other_form()
    {
        PrepareFrom("Level-12.xml Level-12_SPL.xml", level: 12);
        foreach (var next in (string[])["Special", "Regular"])
        {
            LevelController.Instance!.StartRoutine(LevelController.Instance!.LoadLevel());
            Stage.Step();
            Assert.Equal(next, LevelSource.ForCurrentLevel().Form);
            Prepare(level: 12);
        }
    }

    /// <summary>
    /// Files of tournaments say in their names what they are: level 57 of a tournament over five levels, from set 2
    /// ("p2") of tier 3 ("s3"). In the second case the "upper" form can't be read, so the plain one is played.
    /// </summary>
    [Theory]
    [InlineData("event/Level-57_5-p2-s3-upper.xml")]
    [InlineData("cut:event/Level-57_5-p2-s3-upper.xml event/Level-57_5-p2-s3.xml")]
    public void Tournament_level_plays_the_file_of_its_own_number_set_and_tier(string files)
    {
        const int levelOfPlayer = 23,
            levelOfFile = 57;
        PrepareFrom(files, levelOfPlayer);
        var tournaments = TimedEvents.Instance;
        tournaments.EnterTournament();
        TournamentRepeatCounter.TryCountNext();
        tournaments.Activate(TimedEventKind.Level_5);
        var levels = LevelTournamentManager.Instance.Levels;
        var order = Enumerable.Range(1, levelOfPlayer).Select(place => $"{place}_{levelOfFile}");
        Settings.SetText("levelTournament_randomlevels", string.Join(" : ", order));
        levels.Order.Read();

        // Each tier has two sets. If the makers name a later one, the last set is played.
        levels.Files.Choose(tier: 3, set: 4);
        Assert.NotNull(LevelSource.ForCurrentLevel().Document);
        Assert.Equal(2, levels.Files.Set);
    }

    /// <summary>The table says "from level-to level=lost tries". Elsewhere nine tries are needed.</summary>
    [Theory]
    [InlineData("1-30=3;31-60=5", 31, 5)]
    [InlineData("", 31, 9)]
    [InlineData("nonsense;5-6;31-40=x;30-32=4", 31, 4)]
    public void Wrong_entries_of_the_retry_table_are_left_out(string table, int level, int expected)
    {
        Prepare();
        FirebaseController.Instance.Config.EasierFormRetriesByLevel = table;
        Assert.Equal(expected, SpecialForm.RetriesNeeded(level));
    }

    [Theory]
    [InlineData("../secret")]
    [InlineData("a/../../secret")]
    [InlineData("a/b")]
    [InlineData("a\\b")]
    public void Names_from_the_editor_never_lead_out_of_the_folder_of_levels(string name)
    {
        // Wherever the name would lead, there is a level.
        LevelFiles.Folder = Path.Combine(content, "made");
        var file = Path.GetFullPath(Path.Combine(LevelFiles.Folder, $"Level-{name}.xml"));
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, "<Level/>");
        Prepare();
        GameEditor.IsMakingLevels = true;
        EditedLevel.SetNameOnly(name);
        Assert.Null(LevelSource.ForCurrentLevel().Document);
    }

    /// <summary>Prepares a level for which only these files are there.</summary>
    /// <param name="files">
    /// Names divided by spaces. "Level-12.xml" came with the game. Before a name stands where else the file lies, or what is
    /// wrong with it:
    /// <list type="bullet">
    /// <item>cut: it came with the game, but only its beginning is left.</item>
    /// <item>stored: it was downloaded. damaged: the same, with only its beginning left.</item>
    /// <item>added: it was downloaded with an episode. formerly-added: this episode now comes with the game.</item>
    /// </list>
    /// </param>
    private void PrepareFrom(string files, int level)
    {
        Prepare(level: level);
        Directory.CreateDirectory(Path.Combine(content, "levels/event"));
        foreach (var file in files.Split(' '))
        {
            var parts = file.Split(':');
            var (state, name) = parts.Length == 2 ? (parts[0], parts[1]) : ("", file);
            var text = state is "damaged" or "cut" ? "<Level" : "<Level/>";
            if (state == "added")
                UserProfile.Instance.Episodes.BuiltInCount = 0;
            if (state is "" or "cut")
                File.WriteAllText(Path.Combine(content, "levels", name), text);
            else
                StoreDownload(name, text, isOfEpisode: state.EndsWith("added", StringComparison.Ordinal));
        }

        PlayerFiles.Current.Flush();
        ContentFolder.Root = content;
    }

    private static void StoreDownload(string name, string text, bool isOfEpisode)
    {
        var stored = DataEncryptor.GetStoredName(name + ".xml");
        DownloadHistory.RecordNewFile(stored, LevelFixes.IncludedVersion);
        PlayerFiles.Current.Save(isOfEpisode ? $"{EpisodeFiles.StoredFolder}/{stored}" : stored, () =>
            DataEncryptor.MakeEncryptingWriter(file => file.Write(Encoding.UTF8.GetBytes(text)))
        );
    }
}
