using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>Wins in a row on new levels bring crowns, and a loss ends them. Old levels change nothing.</summary>
public sealed class WinStreakTests : StageTest
{
    private const int NewLevel = 58,
        OldLevel = 40;

    private static readonly WinStreak Three = new(Wins: 3, LastLevel: NewLevel - 1);

    private static PlayerStreak Streak => TrophyTournamentManager.Instance.Streak;

    /// <summary>The player is in the middle of a level, and has won some new ones in a row before.</summary>
    private void Begin(int level, WinStreak streak)
    {
        GameStart.OpenScene("MainScene");
        Stage.Run(1);
        ScreenStack.Instance.OpenScreen(ScreenNames.Level);
        // Wins in a row only count while their event runs.
        TrophyClock.Instance.MoveEnd(TimeSpan.FromSeconds(100));
        Streak.MarkWinsShown(streak.Wins);
        UserProfile.SetLastUnlockedLevel(NewLevel);
        streak.Store();
        WinStreak.StartedLevel = level;
    }

    [Theory]
    [InlineData(3, 4)]
    [InlineData(WinStreak.GoldWins, WinStreak.GoldWins)]
    public void A_win_of_a_new_level_counts_up_to_the_crown_of_gold(int winsBefore, int wins)
    {
        Begin(NewLevel, Three with { Wins = winsBefore });
        Streak.CountWin(NewLevel);
        Assert.Equal(new WinStreak(wins, NewLevel), WinStreak.Read());
        Assert.Null(WinStreak.StartedLevel);
        Assert.False(Streak.IsLossUnannounced);
    }

    [Fact]
    public void A_loss_of_a_new_level_ends_the_row()
    {
        Begin(NewLevel, Three);
        Streak.CountLoss(NewLevel);
        Assert.False(WinStreak.IsStored);
        Assert.Null(WinStreak.StartedLevel);
        Assert.True(Streak.IsLossUnannounced);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_old_level_changes_nothing(bool isWon)
    {
        Begin(OldLevel, Three);
        if (isWon)
            Streak.CountWin(OldLevel);
        else
            Streak.CountLoss(OldLevel);
        Assert.Equal(Three, WinStreak.Read());
        Assert.Null(WinStreak.StartedLevel);
        Assert.False(Streak.IsLossUnannounced);
    }
}
