/*
 * Checks single parts of the level's screen on a main scene that the constructor opens for each
 * test. Some tests build a small object tree by hand and read positions or pictures from it,
 * others set stored values or configuration first and then call the part that reads them. No level
 * is played, so results are read straight after the call. Settings, the profile and the
 * controllers are shared, so each test sets the values it depends on.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>Parts of the level's screen, each without playing: goals, background, wins in a row, offers.</summary>
public sealed class LevelScreenTests : StageTest
{
    private const int Wide = OrientationDetector.LandscapeLeft;

    /// <summary>
    /// No land reaches this level, and the background then stays with the last one, bg-map-5.
    /// </summary>
    private const int FarBehindTheLastLand = 5000;

    public LevelScreenTests()
    {
        GameStart.OpenScene("MainScene");
        Stage.Run(1);
    }

    // ---- Rows of the objectives ----

    [Fact]
    public void In_a_wide_window_rows_stand_two_by_two()
    {
        var panel = Rows("ObjJelly", "ObjStone", "ObjIng");
        OrientationDetector.Instance.LayOut(Wide);
        panel.LayOutRows();
        // Two rows share the first line at x 17 and 88, and the odd third one goes 75 lower,
        // between them at x 55.
        Assert.Equal([new(17, 0), new(88, 0), new(55, -75)], panel.Object.Children.Select(row => row.AnchoredPosition));
        // The horizontal layout has to be off, as it would otherwise put the rows back in one
        // line.
        Assert.False(panel.Object.Require<HorizontalLayout>().Enabled);

        // There are no places for five: they stay where they are.
        var crowded = Rows("ObjJelly", "ObjStone", "ObjIng", "ObjSnow", "ObjEgg");
        // An odd position serves as a mark: if the layout touched the row, it would be gone.
        crowded.Object.Children[0].AnchoredPosition = new Vector2(1, 2);
        crowded.LayOutRows();
        Assert.Equal(new Vector2(1, 2), crowded.Object.Children[0].AnchoredPosition);
    }

    // ---- Background ----

    [Theory]
    [InlineData("", 1, false, "bg-map-1")]
    [InlineData("bg-map-2", 1, false, "bg-map-1")]
    [InlineData("bg-map-1", 1, false, "bg-map-1")]
    [InlineData("bg-map", FarBehindTheLastLand, false, "bg-map-5")]
    [InlineData("bg-map", 1, true, "bg-map-1-spl")]
    public void The_background_of_the_board_shows_the_land_of_the_level(
        string before,
        int level,
        bool isSeason,
        string expected
    )
    {
        UserProfile.SetCurrentLevel(level);
        if (isSeason)
            MapController.Instance!.State.ShowSeason();
        var place = new SceneObject("Background");
        // The object stays inactive until its backdrop and old picture are set, because the land's
        // picture is expected as soon as it is activated.
        place.SetActive(false);
        var land = place.Add<BoardBackground>();
        land.Backdrop = new SceneObject("bg-map", place).Add<Backdrop>();
        land.Backdrop.Picture = before;
        place.SetActive(true);
        Assert.Equal(expected, land.Backdrop.Picture);
    }

    // ---- Wins in a row ----

    /// <summary>Wins are stored as "3_57": three in a row, the last one on level 57.</summary>
    /// <param name="level">The one that was won or lost.</param>
    /// <param name="newest">The player's newest one.</param>
    [Theory]
    [InlineData("3_57", 58, 58, "4_58", true)]
    [InlineData("5_60", 61, 61, "5_61", true)]
    [InlineData("3_57", 40, 58, "3_57", true)]
    [InlineData("3_57", 58, 58, "", false)]
    [InlineData("3_57", 40, 58, "3_57", false)]
    public void Crowns_follow_wins_and_losses_of_new_levels(
        string before,
        int level,
        int newest,
        string after,
        bool isWon
    )
    {
        Open();
        TrophyClock.Instance.MoveEnd(TimeSpan.FromSeconds(100));
        TrophyTournamentManager.Instance.Streak.NoteShown(3);
        UserProfile.SetLastUnlockedLevel(newest);
        Settings.SetText("TrophyStatus", before);
        // The level being counted is noted here beforehand, and counting removes the note in every
        // case, even when the row of wins stays as it was.
        Settings.SetInt("TrophyLevelStatus", level);
        if (isWon)
            TrophyTournamentManager.Instance.Streak.CountWin(level);
        else
            TrophyTournamentManager.Instance.Streak.CountLoss(level);
        // A win on the newest level turns 3_57 into 4_58. At five the count stops but the level
        // moves on, so 5_60 becomes 5_61. Level 40, played again when 58 is the newest, changes
        // nothing, won or lost.
        Assert.Equal(after, Settings.GetText("TrophyStatus"));
        Assert.False(Settings.Has("TrophyLevelStatus"));
        // Only a loss that ends the row is left to be told to the player.
        Assert.Equal(after.Length == 0, TrophyTournamentManager.Instance.Streak.IsLossUntold);
    }

    [Theory]
    [InlineData("10-5,5-2", 10, 5)]
    [InlineData("10,5-2", 5, 2)]
    public void Offers_of_moves_are_read(string offers, int movesLeft, int gain)
    {
        // "10-5": with ten moves left a clip brings five.
        FirebaseController.Instance.Config.MovesForClips = offers;
        // The offers are set before the screen opens. In "10,5-2" the first entry has no gain, yet
        // the second is still read: five moves left bring two.
        Assert.Equal(gain, Open().ClipButtons.Moves.Schedule.GainAt(movesLeft));
    }

    private static LevelScreen Open() => ScreenStack.Instance.OpenScreen(ScreenNames.Level)!.Require<LevelScreen>();

    /// <summary>A panel with these goals.</summary>
    private static ObjectiveRowsLayout Rows(params string[] names)
    {
        var panel = new SceneObject("rows");
        panel.AddRect();
        panel.Add<HorizontalLayout>();
        foreach (var name in names)
        {
            var row = new SceneObject(name, panel);
            row.AddRect();
            row.Add<GridLayout>();
            foreach (var part in (string[])["img-objective", "txt-Count"])
                new SceneObject(part, row).AddRect();
            row.Require("txt-Count").Add<TextView>().Text = "12";
        }

        // The layout is added last, when all rows and their parts are in place.
        return panel.Add<ObjectiveRowsLayout>();
    }
}
