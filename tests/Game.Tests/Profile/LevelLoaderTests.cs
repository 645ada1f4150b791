using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>How hard levels are meant to be, and which form of them a player should get.</summary>
public sealed class LevelLoaderTests : ProfileTest
{
    private static LevelFormChooser Loader(string levels)
    {
        var loader = new SceneObject("loader").Add<LevelFormChooser>();
        loader.Rules = new AlternateLevels
        {
            Episodes =
            [
                new EpisodeAlternateLevels
                {
                    Levels = levels,
                    ForOccasionalPlayers = new() { FirstDay = 4, Interval = 2 },
                    ForOthers = new() { LostTries = "2,5", Interval = 3 },
                },
            ],
        };
        return loader;
    }

    private static void Lose(int level, int tries) => Profile.GetLevelRecord(level, "")!.LevelRetry = tries;

    [Fact]
    public void The_first_list_that_names_a_level_gives_its_grade()
    {
        Start();
        var getter = new SceneObject("getter").Add<DifficultyLookup>();
        List<int> graded = [.. getter.GradeTable.Grades.SelectMany(LevelsOf).Order()];
        Assert.Equal(Enumerable.Range(1, graded.Count), graded);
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
        var loader = Loader("1");
        Assert.Equal(LevelType.Regular, loader.GetLevelType(1));
        Assert.True(Settings.Has("Level_Start_Date_1"));
        List<int> easier = [];
        for (var lost = 1; lost <= 11; lost++)
        {
            Lose(1, lost);
            if (loader.GetLevelType(1) == LevelType.Alternate)
                easier.Add(lost);
        }

        Assert.Equal([2, 5, 8, 11], easier);
    }

    [Fact]
    public void Who_comes_seldom_gets_it_by_another_rule()
    {
        Start();
        var loader = Loader("1");
        loader.GetLevelType(1);
        Time.Advance(5 * 86400);
        Lose(1, 4);
        Assert.Equal(LevelType.Alternate, loader.GetLevelType(1));
        Time.Advance(30 * 3600);
        Lose(1, 5);
        Assert.Equal(LevelType.Regular, loader.GetLevelType(1));
        Assert.Equal(1, Settings.GetInt("PlayingDays_Level_1"));
    }

    [Fact]
    public void Level_19_is_a_little_harder_three_times_for_those_who_hardly_lost()
    {
        Start();
        var loader = Loader("19");
        Assert.Equal(
            [LevelType.MediumPlus, LevelType.MediumPlus, LevelType.MediumPlus, LevelType.Regular],
            Enumerable.Range(0, 4).Select(_ => loader.GetLevelType(19))
        );
    }
}
