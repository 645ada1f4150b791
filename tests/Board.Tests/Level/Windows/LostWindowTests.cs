using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>The window with the result of a lost level: what the loss has cost, and what was reached.</summary>
public sealed class LostWindowTests : WindowPlayTest
{
    private static readonly Purse AfterLoss = new Purse(Lives: LifeController.MaxLivesCount - 1, Tries: 1);

    private const string Content = "LevelFailed-Content/MainContent/";

    [Theory]
    [InlineData("btn-replay", ScreenNames.BoostScreen)]
    [InlineData("btn-close", ScreenNames.Map)]
    public void A_lost_level_costs_a_life_and_a_try(string button, string expected)
    {
        OpenMap(12);
        StartLevel();
        Lose();
        Tap("btn-close");
        Until(() => Top == ScreenNames.LevelFail);
        Assert.Equal(AfterLoss, PurseNow);

        // It has cost the same when the game is closed on the result and started again.
        StartAgain();
        UserProfile.SetCurrentLevel(12);
        Assert.Equal(AfterLoss, PurseNow);

        // From the result of another loss the way leads to the level once more, or to the map.
        OpenMap(12);
        StartLevel();
        Lose();
        Tap("btn-close");
        Until(() => Top == ScreenNames.LevelFail);
        Tap(button);
        Until(() => Top == expected, 6);
        Stage.Run(3);
        Assert.Equal(expected, Top);
        Assert.Equal(12, UserProfile.CurrentLevel);
    }

    [Fact]
    public void Goals_that_were_met_have_a_tick()
    {
        OpenMap(12);
        StartLevel();
        // Nothing is left of the first goal, and three sweets of the second.
        var firstGoal = Screen.ObjectiveRoot!.Children.First(row => row.ActiveSelf);
        firstGoal.Require(ObjectiveRow.Count).Require<TextView>().Text = "0";
        Screen.Loss.GiveUp(delay: 0);
        Until(() => Top == ScreenNames.LevelFail);
        var rows = Window
            .Require(Content + "Objectives-Content")
            .Children.Where(row => row.ActiveSelf && row.Name != "img-boss")
            .Select(row => row.Children[1].Require<TextView>().Text + (row.Children[2].ActiveSelf ? "tick" : ""));
        Assert.Equal("tick 3", string.Join(' ', rows));
    }

    /// <summary>The list opens on the map, as it does after a win.</summary>
    [Fact]
    public void The_map_is_told_to_show_the_list_of_the_league()
    {
        OpenMap(12);
        StartLevel();
        var news = LeagueManager.Instance.ListNews;
        news.MakeDueNow();
        news.MakeDueAfterLevel();
        Screen.Loss.GiveUp(delay: 0);
        Until(() => Top == ScreenNames.LevelFail);
        IWindow window = Window.Require<LevelFail>();
        Assert.True(window.ResultForMap!.ShowsLeagueList);
    }

    /// <summary>A monster (147) that leaves the board ends the level. With moves left nobody would guess why.</summary>
    [Fact]
    public void A_monster_that_got_away_is_named()
    {
        const string monsterAboveItsExit = """
            <movingObjBottomExitCol>1</movingObjBottomExitCol>
            <Candy><CandyTag>1,2,1,2</CandyTag><CandyTag>2,1,2,1</CandyTag><CandyTag>1,147,1,2</CandyTag></Candy>
            """;
        OpenMap(12);
        StartLevel(SmallLevel.With(monsterAboveItsExit));
        Play.StartRoutine(Play.EndMove(countMove: true));
        Until(() => Top == ScreenNames.LevelFail);
        Stage.Run(1);
        Assert.Contains(Window.GetAllInChildren<TextView>(), text =>
            text.Text == Words.Of("txt_lostMonster")
        );
    }

    /// <param name="isEndless">The level is begun with endless lives, which last for ten minutes.</param>
    /// <param name="seconds">Spent in the level.</param>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(true, 700)]
    public void The_heart_flies_only_when_a_life_was_lost(bool isEndless, double seconds)
    {
        OpenMap(12);
        if (isEndless)
            RewardGiver.GiveInfiniteLives(600);
        StartLevel();
        ((SteppedClock)Stage.DeviceClock).Advance(seconds);
        Screen.Loss.GiveUp(delay: 0);
        Until(() => Top == ScreenNames.LevelFail);
        Assert.Equal(!isEndless, Window.Require(Content + "Top-Panel/level-fail-heart-fly").ActiveSelf);
        Assert.Equal(isEndless ? LifeController.MaxLivesCount : LifeController.MaxLivesCount - 1, Lives.LivesCount);
    }
}
