using System.Numerics;
using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>
/// When a level is lost, cards above the offer show what the player would lose for the events that run.
/// </summary>
public sealed class StakesTests : WindowPlayTest
{
    private static RescueScreen Offer => Window.Require<RescueScreen>();

    [Theory]
    [InlineData(600, 1000, "small", false)]
    [InlineData(1200, 750, "small", false)]
    [InlineData(1200, 750, "nearly won", true)]
    [InlineData(1200, 750, "boss", true)]
    public void What_is_at_stake_stands_in_the_middle_between_the_strips_edge_and_the_window(
        int width,
        int height,
        string level,
        bool hasClip
    )
    {
        View = (width, height);
        OpenMap(12);
        if (hasClip)
            PrepareClip(isWatched: true);
        StartLevel(
            level switch
            {
                "small" => SmallLevel,
                "nearly won" => SmallLevel.WithFirstGoal(2),
                _ => File.ReadAllText(Path.Combine(SampleLevelTests.Folder, "boss.xml")),
            }
        );

        // Seven ghosts are at stake. Their card stands in a strip above the offer's window.
        GhostTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(1000));
        Play.EventCounts.GhostCount = 7;
        Lose();
        var strip = Offer.EventStrip!;
        var frame = Offer.Block!.Content.Require("frame");
        var cards = strip.Require("Viewport");
        Assert.Equal((TopOf(strip) + TopOf(frame)) / 2, cards.ToWorld(Vector3.Zero).Y, 0.01f);

        // Title, strip and window are one piece, also while they grow.
        var title = Offer.TitleBar!;
        Assert.InRange(TopOf(strip), BottomOf(title), TopOf(title));
        Assert.All([title, strip], part =>
            Assert.Equal(0, Vector3.Distance(Offer.Block!.Content.Position, part.Position), 0.01f)
        );

        // The window ends on the screen.
        Assert.InRange(Stage.View.ToPixel(new Vector2(0, BottomOf(frame))).Y, 0, height);

        static float TopOf(SceneObject part) => part.ToWorld(new Vector3(0, part.Rect!.Max.Y, 0)).Y;

        static float BottomOf(SceneObject part) => part.ToWorld(new Vector3(0, part.Rect!.Min.Y, 0)).Y;
    }

    /// <param name="secondsOfGiftBoxes">Until the event with gift boxes ends.</param>
    /// <param name="cardOfBoxes">The last card, after those of other events.</param>
    [Theory]
    [InlineData(1000, ", Gift")]
    [InlineData(0, "")]
    public void Each_event_that_runs_has_a_card(int secondsOfGiftBoxes, string cardOfBoxes)
    {
        LoseDuringEvents(secondsOfGiftBoxes);
        // The cards say what would be lost: the level has two stars.
        var expected = $"Ghost 7, Star {2 * StarCredits.PointsOfStar}{cardOfBoxes}";
        Assert.Equal(expected, string.Join(", ", Offer.EventRows.Select(Describe)));
        Assert.All(Offer.EventRows, row =>
            Assert.Equal("–", row.Require("bg/lost/txt-count").Require<TextView>().Text)
        );

        static string Describe(SceneObject row) =>
            row.Find("bg/Text") is { } points ? $"{row.Name} {points.Require<TextView>().Text}" : row.Name;
    }

    [Fact]
    public void What_is_at_stake_bursts_before_the_level_is_given_up()
    {
        LoseDuringEvents(secondsOfGiftBoxes: 1000);
        Tap("btn-close");
        Stage.Run(1.9f);
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Assert.All(Window.GetAllInChildren<Button>(), button => Assert.False(button.Interactable));
        Until(() => Top == ScreenNames.LevelFail, 3);
        Assert.Equal(ScreenNames.LevelFail, Top);
        Assert.Equal(1, Record.LevelRetry);
    }

    /// <summary>The player has collected seven ghosts and two stars in the level.</summary>
    private void LoseDuringEvents(int secondsOfGiftBoxes)
    {
        OpenMap(12);
        StartLevel();
        GhostTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(1000));
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(1000));
        LevelGiftEventController.Instance.ShowSample(12);
        LevelGiftEventClock.Instance.MoveEnd(TimeSpan.FromSeconds(secondsOfGiftBoxes));
        Play.EventCounts.GhostCount = 7;
        Play.Set("StarsInLevel", 2);
        Lose();
    }
}
