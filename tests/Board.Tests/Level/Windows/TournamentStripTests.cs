using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>The strip with the five levels of a tournament.</summary>
public sealed class TournamentStripTests : StageTest
{
    [Fact]
    public void The_strip_tells_how_far_the_five_levels_have_got()
    {
        while (EventLevels.LastUnlocked < 3)
            EventLevels.UnlockNext();
        // Two are won, of which the second was a hard one.
        LevelTournamentManager.Instance.Levels.Order.FindHardPlaces(
            new TournamentLevelSet { TotalLevels = 5, Grades = [new DifficultyGrade("2", LevelDifficulty.Hard)] }
        );

        // Hard levels are purple, and the one that comes next is green.
        var strip = Templates.Load("Interface/TournamentStrip")!.Spawn();
        TournamentStrip.Show(strip);
        Assert.Equal(
            ["orange tick", "purple tick", "green", "-", "-"],
            Enumerable.Range(1, 5).Select(level => Describe(strip.Require($"level-{level}")))
        );

        static string Describe(SceneObject mark)
        {
            var badge = mark.Require("enable");
            if (!badge.ActiveSelf)
                return "-";
            var colour = badge.Require<ImageView>().Sprite["badge-".Length..];
            return mark.Require("checkMark").ActiveSelf ? $"{colour} tick" : colour;
        }
    }
}
