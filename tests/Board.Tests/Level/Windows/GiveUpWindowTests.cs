using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>The question before a level is given up names what that costs.</summary>
public sealed class GiveUpWindowTests : WindowPlayTest
{
    /// <summary>Wins in a row have brought a crown: bronze (1), silver (2) or gold (3).</summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "1")]
    [InlineData(4, "2")]
    [InlineData(5, "3")]
    public void Giving_up_shows_the_crown_at_stake(int wins, string crown)
    {
        OpenMap(18);
        StartLevel();
        TrophyClock.Instance.MoveEnd(TimeSpan.FromSeconds(1000));
        if (wins > 0)
            new WinStreak(wins, LastLevel: 17).Store();
        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Assert.Equal(ScreenNames.QuitLevel, Top);
        var content = Window.Require("Window/TrophyContent");
        Assert.Equal(
            crown,
            content.ActiveSelf ? content.Require("Trophy").Children.Single(part => part.ActiveSelf).Name : ""
        );
        Tap("btn-keep-playing");
        Until(() => Top == ScreenNames.Level, 3);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.False(Screen.IsGamePaused);
    }

    /// <param name="isEndless">The level is begun with endless lives, which last for an hour.</param>
    /// <param name="seconds">Spent in the level. If the hour is over by then, the level still costs nothing.</param>
    [Theory]
    [InlineData(false, 0, "heart", "txt_quitLevelDesc")]
    [InlineData(true, 0, "heart-infinite", "txt_quitLevelFreeDesc")]
    [InlineData(true, 3700, "heart-infinite", "txt_quitLevelFreeDesc")]
    public void Giving_up_threatens_only_with_what_it_costs(bool isEndless, double seconds, string heart, string textId)
    {
        OpenMap(18);
        if (isEndless)
            RewardGiver.GiveInfiniteLives(3600);
        StartLevel();
        ((SteppedClock)Stage.DeviceClock).Advance(seconds);
        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Assert.Equal(heart, Window.Require("Window/MainContent/heart").Require<ImageView>().Sprite);
        Assert.Equal(Words.Of(textId), Window.Require("Window/txt-content").Require<TextView>().Text);
    }
}
