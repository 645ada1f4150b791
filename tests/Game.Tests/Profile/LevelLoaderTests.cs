using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>
/// Levels have a grade, which says how hard they are meant to be, and some have an easier form for players who lose
/// them often.
/// </summary>
public sealed class LevelLoaderTests : ProfileTest
{
    /// <summary>Chooses the form of one level.</summary>
    private static LevelFormChooser ChooserFor(int level)
    {
        var chooser = new SceneObject("chooser").Add<LevelFormChooser>();
        chooser.AlternateRules = new AlternateLevels
        {
            Episodes =
            [
                new EpisodeAlternateLevels
                {
                    Levels = $"{level}",
                    ForOccasionalPlayers = new() { FirstDay = 4, Interval = 2 },
                    AfterTries = new() { LostTries = "2,5", Interval = 3 },
                },
            ],
        };
        return chooser;
    }

    private static void SetLostTries(int level, int tries) =>
        LevelRecords.Find(level, eventName: "")!.LevelRetry = tries;

    [Fact]
    public void The_first_list_that_names_a_level_gives_its_grade()
    {
        Start();
        var getter = new SceneObject("getter").Add<DifficultyLookup>();
        List<int> graded = [.. getter.GradeTable.Grades.SelectMany(LevelsOf).Order()];
        Assert.Equal(Enumerable.Range(1, graded.Count), graded);

        // A level that no list names, here level 4, is MediumPlus.
        getter.GradeTable.Grades = [new("1,2,x,", LevelDifficulty.Easy), new("2,3,41", LevelDifficulty.Hard)];
        Assert.Equal(
            [LevelDifficulty.Easy, LevelDifficulty.Easy, LevelDifficulty.Hard, LevelDifficulty.MediumPlus],
            Enumerable.Range(1, 4).Select(getter.GetLevelDifficulty)
        );
        Assert.Equal(["2", "3"], getter.GetHarderLevels(1).Select(grade => grade.Levels));

        static IEnumerable<int> LevelsOf(DifficultyGrade grade) => grade.Levels.Split(',').Select(int.Parse);
    }

    [Fact]
    public void Lost_tries_bring_another_form_at_the_counts_of_the_list_and_then_at_every_so_many()
    {
        Start();
        var chooser = ChooserFor(level: 1);
        Assert.Equal(LevelType.Regular, chooser.StartAttempt(1));
        Assert.True(Settings.Has("Level_Start_Date_1"));

        List<int> easier = [];
        for (var lost = 1; lost <= 11; lost++)
        {
            SetLostTries(level: 1, lost);
            if (chooser.StartAttempt(1) == LevelType.Alternate)
                easier.Add(lost);
        }

        Assert.Equal([2, 5, 8, 11], easier);
    }

    [Fact]
    public void Who_comes_seldom_gets_the_easier_form_by_another_rule()
    {
        Start();
        var chooser = ChooserFor(level: 1);
        chooser.StartAttempt(1);

        // Every second lost try brings it, from the fourth day on.
        Time.Advance(TimeSpan.FromDays(5).TotalSeconds);
        SetLostTries(level: 1, 4);
        Assert.Equal(LevelType.Alternate, chooser.StartAttempt(1));

        Time.Advance(TimeSpan.FromHours(30).TotalSeconds);
        SetLostTries(level: 1, 5);
        Assert.Equal(LevelType.Regular, chooser.StartAttempt(1));

        // The player came back to the level on the day after a try, once.
        Assert.Equal(1, Settings.GetInt("PlayingDays_Level_1"));
    }

    [Fact]
    public void Level_19_is_a_little_harder_three_times_for_those_who_hardly_lost()
    {
        Start();
        const int level = 19;
        var chooser = ChooserFor(level);
        Assert.Equal(
            [LevelType.MediumPlus, LevelType.MediumPlus, LevelType.MediumPlus, LevelType.Regular],
            Enumerable.Range(0, 4).Select(_ => chooser.StartAttempt(level))
        );
    }
}
