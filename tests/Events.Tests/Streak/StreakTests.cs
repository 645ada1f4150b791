using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>Wins in a row bring crowns, and one loss takes them all.</summary>
public sealed class StreakTests : StreakTest
{
    [Fact]
    public void A_row_of_wins_brings_crowns_with_gifts_and_one_loss_takes_all()
    {
        Begin();
        Until(() => Top == EventWindow);
        Assert.Equal(EventWindow, Top);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);

        // The first win brings bronze, which puts a striped sweet on the next board.
        Assert.Equal([EventWindow, CrownWindow], WinNewestLevel());
        Assert.Equal(1, Trophies.Streak.ShownWins);
        Assert.Equal(new WinStreak(Wins: 1, LastLevel: NewestLevel), WinStreak.Read());
        StartNewestLevel();
        Assert.Equal([GameRewardType.Stripe], LevelController.Instance!.CrownPowers.Select(reward => reward.Kind));

        // The second brings no crown, the third silver.
        Win(stars: 2, score: 100);
        Assert.Equal([EventWindow], CloseWindows());
        Assert.True(CrownOnPin(CrownKind.Bronze).ActiveSelf);
        Assert.Equal([EventWindow, CrownWindow], WinNewestLevel());
        Assert.True(CrownOnPin(CrownKind.Silver).ActiveSelf);
        Assert.Equal(CrownKind.Silver, Trophies.CurrentCrown);
        Assert.Equal(2, Trophies.CurrentRewards.Count);

        // A loss takes all.
        StartNewestLevel();
        Screen.Loss.Lose();
        Until(() => Top == ScreenNames.LevelFail);
        Assert.True(Trophies.Streak.IsLossUnannounced);
        Assert.Contains(EventWindow, CloseWindows());
        Assert.Equal(0, Trophies.Streak.ShownWins);
        Assert.Equal(0, Trophies.Streak.Wins);
    }

    /// <summary>The window before a level shows the crown, so the player counts on it.</summary>
    [Fact]
    public void A_crown_still_brings_its_gifts_if_the_event_ends_just_before_the_level()
    {
        BeginAndCloseWindows();
        SetWins(1, shown: 1);
        LevelSource.OverrideDocument = ("test", SmallLevel);
        OpenLevelWindow();
        if (Boosts.IsHelpShown)
            Boosts.OnDarknessPressed();

        Trophies.End();
        Tap("btn-play");
        WaitForBoard();
        Assert.Equal([GameRewardType.Stripe], LevelController.Instance!.CrownPowers.Select(reward => reward.Kind));
    }

    [Fact]
    public void Five_wins_bring_gold_which_is_warned_of_once_and_given_up_with_a_level()
    {
        Begin();
        Assert.Equal([EventWindow], TapThroughWindows());
        string[][] windowsAfterEachWin =
        [
            [EventWindow, CrownWindow],
            [EventWindow],
            [EventWindow, CrownWindow],
            [EventWindow],
            [EventWindow, CrownWindow],
            // There is nothing more to win: now the player is told what a loss would cost.
            ["Trophy_Loss"],
            [],
        ];
        foreach (var windows in windowsAfterEachWin)
        {
            StartNewestLevel();
            Win(stars: 1, score: 100);
            Assert.Equal(windows, TapThroughWindows());
        }

        Assert.Equal(5, Trophies.Streak.Wins);
        Assert.Equal(CrownKind.Gold, Trophies.ShownCrown);

        // The player gives up the next level.
        StartNewestLevel();
        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Tap("btn-quit");
        Until(() => Top == ScreenNames.LevelFail);
        Assert.Equal([EventWindow], TapThroughWindows());
        Assert.Equal(0, Trophies.Streak.Wins);
        Assert.Equal(0, Trophies.Streak.ShownWins);
    }

    /// <summary>The map has not had the time to show the first crown.</summary>
    [Fact]
    public void A_loss_right_after_the_first_win_ends_the_row_too()
    {
        BeginAndCloseWindows();
        WinLevelAndHurryOn();
        Assert.Equal(0, Trophies.Streak.ShownWins);
        Assert.Equal(1, Trophies.Streak.Wins);
        Screen.Loss.Lose();
        Until(() => Top == ScreenNames.LevelFail);
        Assert.Empty(CloseWindows());
        Assert.Equal(0, Trophies.Streak.ShownWins);
        Assert.Equal(0, Trophies.Streak.Wins);
    }

    [Fact]
    public void A_new_row_begins_also_before_the_map_has_told_that_the_last_one_is_lost()
    {
        Begin();
        Until(() => Top == EventWindow);
        TapThroughWindows();
        Trophies.Streak.MarkWinsShown(3);
        Trophies.Streak.Lose();
        StartNewestLevel();
        Win(stars: 1, score: 100);
        Assert.Equal(1, Trophies.Streak.Wins);
        Assert.Equal([EventWindow], TapThroughWindows());
        Assert.Equal(1, Trophies.Streak.ShownWins);
        Assert.False(Trophies.Streak.IsLossUnannounced);
    }

    [Fact]
    public void After_the_last_level_no_crown_is_promised_or_at_stake()
    {
        BeginAndCloseWindows();
        SetWins(2, shown: 2);
        UserProfile.SetTotalLevels(NewestLevel);
        StartLevel();
        Assert.True(Trophies.IsStreakAtStake);
        Win(stars: 2, score: 100);
        Assert.Empty(CloseWindows());
        Assert.Equal(3, Trophies.Streak.Wins);
        Assert.Equal(NewestLevel, UserProfile.LastUnlockedLevel);
        Assert.Null(MapController.Instance!.PlayerPin!.Object.Find("Content/MovingTrophy"));

        // Nothing is at stake in a level won before, also if the game is closed there.
        StartLevel();
        Assert.False(Trophies.IsStreakAtStake);
        Assert.False(Trophies.BringsPowersToLevel);
        StartAgain();
        Assert.Equal(3, Trophies.Streak.Wins);
    }

    /// <summary>At a crown the window closes before anybody could read the rules.</summary>
    /// <param name="wins">In a row. The map has shown all but the last one.</param>
    [Theory]
    [InlineData(1, "txt_welldone")]
    [InlineData(2, "txt_crownText")]
    [InlineData(3, "txt_welldone")]
    public void A_crown_is_praised_and_the_rules_stand_where_they_can_be_read(int wins, string textId)
    {
        BeginAndCloseWindows();
        SetWins(wins, shown: wins - 1);
        ScreenStack.Instance.OpenScreen(EventWindow);
        Stage.Step();
        Assert.StartsWith(Words.Of(textId), Window.Require("Window/txt-content").Require<TextView>().Text);
    }

    /// <param name="shown">Wins in a row that the bar has shown before.</param>
    /// <param name="won">Those that there are now.</param>
    /// <param name="stays">The window waits for the player; otherwise it closes by itself.</param>
    [Theory]
    // A new crown: its gifts have a window of their own.
    [InlineData(0, 1, false)]
    [InlineData(1, 2, true)]
    // The row has ended.
    [InlineData(4, 0, true)]
    // Nothing is new.
    [InlineData(2, 2, true)]
    public void The_buttons_are_pale_while_the_bar_moves(int shown, int won, bool stays)
    {
        BeginAndCloseWindows();
        SetWins(won, shown);
        var buttons = ScreenStack.Instance.OpenScreen(EventWindow)!.GetAllInChildren<Button>();
        Stage.Run(1);
        var barMoves = shown != won;
        Assert.All(buttons, button =>
        {
            Assert.Equal(!barMoves, button.Interactable);
            Assert.Equal(barMoves ? 0.6f : 1, button.Object.Get<GroupAlpha>()?.Alpha ?? 1);
        });
        Until(() => Top != EventWindow || buttons[0].Interactable, 2);
        Stage.Step();
        Assert.Equal(stays, Top == EventWindow);
        Assert.Equal(stays, InputController.IsInputEnabled);
    }
}
