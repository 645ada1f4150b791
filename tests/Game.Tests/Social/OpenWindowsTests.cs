/*
 * Checks that a change of account ends whatever the last player had open and keeps the two
 * accounts apart. Ann logs in, gets into a level or a window, and Ben takes over through the login
 * window. The tests then look at Ben's progress, coins, lives and screens, and let Ann log in
 * again to see that hers are unchanged.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>
/// Somebody else logs in while the player is in the middle of something: it is over, and nothing of it reaches the next
/// one.
/// </summary>
public sealed class OpenWindowsTests : WindowPlayTest
{
    /// <summary>Only the first account on a device begins with coins.</summary>
    private const int NewestLevelOfNewcomer = 1,
        LivesOfNewcomer = LifeController.MaxLivesCount,
        CoinsOfNewcomer = 0;

    private static readonly Person Ann = new("700000000000001", "Ann", "neighbour-1"),
        Ben = new("700000000000002", "Ben", "neighbour-2");

    /// <summary>Somebody takes over, in the window in which players log in.</summary>
    private void LogIn(Person who)
    {
        // Opening the window is enough to log in, as nothing is tapped. Whoever is to arrive must
        // therefore be set before that.
        FacebookManager.Instance.Logout();
        Online.Switches.ForcedLogin = who;
        ScreenStack.Instance.OpenScreen("Facebook-Connection");
        Stage.Run(8);
    }

    /// <summary>What Ann has open when Ben logs in: a level and what follows from it, or a window of the map.</summary>
    [Theory]
    [InlineData("level")]
    [InlineData("pause")]
    [InlineData("rescue")]
    [InlineData("lost")]
    [InlineData("won")]
    [InlineData("boosts")]
    [InlineData("shop")]
    public void What_is_open_is_closed_and_both_players_keep_theirs(string open)
    {
        // Level 12 and 40 coins differ from the 1 and 0 of a newcomer, so that a mix-up of the
        // accounts would show.
        OpenMap(level: 12, coins: 40, lives: 4);
        LogIn(Ann);
        ToMap();

        OpenForAnn(open);
        // Noted only after Ann's part is played, since a won or lost level may change these
        // numbers.
        var (level, coins, lives) = (UserProfile.LastUnlockedLevel, Wallet.Balance, Lives.LivesCount);

        LogIn(Ben);
        Assert.Equal(NewestLevelOfNewcomer, UserProfile.LastUnlockedLevel);
        Assert.Equal((LivesOfNewcomer, CoinsOfNewcomer), (Lives.LivesCount, Wallet.Balance));
        ToMap();
        // Gives anything that was still to follow from Ann's level the time to show itself. Only
        // the map may be open after that.
        Stage.Run(5);
        Assert.Equal([ScreenNames.Map], ScreenStack.Instance.OpenScreens.Select(one => one.Name));
        Assert.True(Board.Instance == null);
        Assert.True(InputController.IsInputEnabled);
        Assert.True(MapScreen.Instance!.Object.ActiveInTree);
        StartLevel();
        Assert.Equal((1, "GamePlay"), (UserProfile.CurrentLevel, Top));

        // Ben has begun a level meanwhile, and none of that may show in Ann's numbers.
        LogIn(Ann);
        Assert.Equal((level, coins, lives), (UserProfile.LastUnlockedLevel, Wallet.Balance, Lives.LivesCount));
    }

    private void OpenForAnn(string open)
    {
        switch (open)
        {
            case "level":
                StartLevel();
                break;
            case "pause":
                StartLevel();
                ScreenStack.Instance.RequestCloseTop();
                break;
            case "rescue":
                StartLevel();
                Lose();
                break;
            case "lost":
                StartLevel();
                // Closing the offer of rescue is what makes the loss final, and the window for a
                // failed level follows.
                Lose();
                ScreenStack.Instance.RequestCloseTop();
                Until(() => Top == "LevelFail");
                break;
            case "won":
                StartLevel();
                Win(stars: 3, score: 400);
                break;
            case "boosts":
                OpenLevelWindow();
                break;
            case "shop":
                ScreenStack.Instance.OpenScreen("ShopScreen");
                break;
            default:
                // A misspelt case fails here, where otherwise it would pass with nothing open.
                throw new ArgumentException(open);
        }

        Stage.Run(1);
    }

    [Fact]
    public void The_header_counts_the_endless_lives_of_whoever_plays()
    {
        OpenMap(level: 12);
        LogIn(Ann);
        RewardGiver.GiveInfiniteLives(seconds: 3600);
        var header = Stage
            .Find("EpisodeScreen/SafeArea/Top-Panel/life-button-panel/btn-life")!
            .Require<InfiniteLifeTimer>();

        // The same header is looked at for both. It must drop the endless lives for Ben and find
        // them again for Ann, whose hour is far from over. Of the timer and the count exactly one
        // is shown.
        foreach (var (who, isEndless) in new[] { (Ben, false), (Ann, true) })
        {
            LogIn(who);
            ToMap();
            Assert.Equal(isEndless, header.RemainingTimeText!.Object.ActiveInTree);
            Assert.Equal(!isEndless, header.LivesCount!.ActiveInTree);
        }
    }
}
