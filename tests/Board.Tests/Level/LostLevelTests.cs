/*
 * Ends levels by the quit button, by giving up and by a plain loss, then checks which screens
 * follow and what the record keeps. Each test starts a level with the helpers it inherits,
 * triggers the end, and moves the stage on by steps or seconds before it looks. The game is driven
 * only through that simulated time, so each wait has to be long enough for the change that is
 * checked after it.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>A level that was lost or given up: what the player is told, and what stands in the record.</summary>
public sealed class LostLevelTests : LevelPlayTest
{
    [Fact]
    public void Giving_up_opens_the_result_without_the_banner_of_a_loss()
    {
        StartAndPlay();
        // Spawned by hand so that something is surely in flight when the board goes. The reference
        // is kept because the sweet is checked after the board is gone.
        var flying = ParticleSpawner.ParticlePool.Spawn("Candy_1")!;
        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Tap("btn-quit");
        // Looks after each of the 240 steps, since a banner or rescue offer that came and went
        // would escape a single check at the end.
        for (var i = 0; i < 240; i++)
        {
            Stage.Step();
            Assert.True(Stage.Find("GamePlay-Failed(Clone)") == null);
            Assert.True(Stage.Find(ScreenNames.RescueScreen) == null);
        }

        Assert.Equal(ScreenNames.LevelFail, Top);
        Assert.True(Board.Instance == null && LevelController.Instance == null);
        Assert.False(flying.ActiveInTree, "a sweet in flight stays on the screen without its board");
        // Nothing was collected of the twelve and the three sweets that the level asks for.
        Assert.Equal("Regular-12_3", Record.RemainingObjectives);
    }

    /// <summary>One tray is left, with its four quarters.</summary>
    [Fact]
    public void What_is_left_of_a_tray_goes_into_the_record()
    {
        Start(SampleLevel("trays.xml"));
        Stage.Run(TimeToEnter);
        Screen.Loss.GiveUp(delay: 0);
        WaitForScreen(ScreenNames.LevelFail);
        Assert.Equal("Regular-1_4", Record.RemainingObjectives);
    }

    [Theory]
    [InlineData(12, "txt_whatWasLeft")]
    [InlineData(2, "txt_soClose")]
    public void Only_a_player_who_was_close_to_winning_is_told_so(int sweetsLeft, string remarkId)
    {
        // No move is made, so the whole first goal is still open: 12 left gets the plain remark, 2
        // the consoling one.
        Start(TestLevel.Small.WithFirstGoal(sweetsLeft));
        Stage.Run(TimeToEnter);
        Screen.Loss.GiveUp(delay: 0);
        WaitForScreen(ScreenNames.LevelFail);
        Assert.Contains(ScreenStack.Instance.PeekScreen()!.GetAllInChildren<TextView>(), text =>
            text.Text == Words.Of(remarkId)
        );
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void A_lost_try_counts_once_however_soon_the_result_is_closed(float seconds)
    {
        StartAndPlay();
        Screen.Loss.GiveUp(delay: 0);
        WaitForScreen(ScreenNames.LevelFail);
        // The try is already counted when the result opens. The same check after closing shows
        // that closing adds nothing.
        Assert.Equal(1, Record.LevelRetry);
        Stage.Run(seconds);
        Tap("btn-close");
        Stage.Run(5);
        Assert.Equal(1, Record.LevelRetry);
        Assert.Equal(ScreenNames.Map, Top);
    }

    [Fact]
    public void The_star_of_the_last_move_lands_before_the_loss_is_told()
    {
        StartAndPlay();
        // An active star counts as still flying. The test switches it off by hand to mark its
        // landing.
        var star = StarFigures.FindOrMake(Screen.TopPanel!, StarFigures.Plain)!;
        star.SetActive(true);
        Play.Outcome.Lose();
        Stage.Run(1);
        Assert.False(IsTold());
        star.SetActive(false);
        Stage.Run(0.1f);
        Assert.True(IsTold());

        static bool IsTold() =>
            GameUIController.Instance.UICanvas!.Children.Any(child =>
                child.Name.StartsWith("GamePlay-Failed", StringComparison.Ordinal)
            );
    }

    [Fact]
    public void A_lost_board_loses_its_offers_and_fades_until_the_next_level()
    {
        StartAndPlay();
        // Switched on by hand, or the check that it disappears could pass without an offer ever
        // having been there.
        Screen.FreePowerButton!.SetActive(true);
        Screen.Moves.SetLeft(1);
        Screen.OnMoveStarted();
        Stage.Run(1);
        Assert.False(Screen.FreePowerButton.ActiveSelf);
        Lose();
        // This close leads on to the result screen. The second one leaves the result, and only
        // then may the fade end.
        Tap("btn-close");
        Stage.Run(3);
        var board = Screen.Object.Require("SafeArea");
        Assert.Equal(ScreenNames.LevelFail, Top);
        Assert.Equal(0f, board.Require<GroupAlpha>().Alpha);
        Tap("btn-close");
        Stage.Run(3);
        // The fade component itself must be gone, not merely set back to full alpha.
        Assert.True(board.Get<GroupAlpha>() == null);
    }
}
