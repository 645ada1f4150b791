using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>After an update of the game the player gets coins before anything else is told.</summary>
public sealed class UpdateGiftTests : MapQueueTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_an_update_its_gift_comes_first_and_everything_else_follows(bool isImpatient)
    {
        OpenMap(level: 60);
        // The player comes from an older version, and has news of the leagues, too.
        Settings.SetText("Game_Version_Name", "0.1");
        Settings.SetInt(StoredLeagueResult.UnannouncedKey, 1);
        Settings.SetInt(LeagueChangeNews.DueKey, 1);
        Restart();
        GameStart.Open();
        Until(() => UserProfile.Instance != null);
        const int coinsAtStart = 20,
            coinsForUpdate = 7;
        FirebaseController.Instance.Config.CoinsForUpdate = coinsForUpdate;

        // The player opens a window before the map does.
        if (isImpatient)
        {
            Until(() => Top == ScreenNames.Map);
            ScreenStack.Instance.OpenScreen("ComingSoon");
            Stage.Run(8);
            ScreenStack.Instance.RequestCloseTop();
            Until(() => Top == ScreenNames.Map);
        }

        // The gift closes itself when its coins have flown.
        var seen = CloseAll(quietSeconds: 5, closesItself: "RewardsCommonPopup");
        Assert.Equal(["RewardsCommonPopup", "League_Upgrade"], seen.Take(2));
        Assert.Equal(coinsAtStart + coinsForUpdate, Wallet.Balance);
        Assert.False(Settings.Has("Game_Version_Name"));
    }

    [Fact]
    public void Who_plays_on_while_the_newer_version_is_downloaded_still_gets_the_gift()
    {
        OpenMap(level: 12);
        UpdateReward.Promise();
        StartLevel();
        Win(stars: 1, score: 100);
        ToMap();
        Assert.True(Settings.Has("Game_Version_Name"));
    }
}
