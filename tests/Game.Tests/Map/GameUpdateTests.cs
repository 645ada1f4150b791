using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>The map offers a newer version of the game, once a day.</summary>
public sealed class GameUpdateTests : WindowPlayTest
{
    private static MapController Map => MapController.Instance!;

    /// <param name="coins">What the player gets for an update.</param>
    /// <param name="button">The button that leads to the store.</param>
    [Theory]
    [InlineData(0, "btn-update")]
    [InlineData(25, "btn-claim")]
    public void A_newer_game_is_offered_for_coins_if_there_are_any(int coins, string button)
    {
        OpenMap(level: 5);
        List<Uri> opened = [];
        WebPage.Opener = opened.Add;
        BuildInfo.StorePage = "https://store.example/game";
        FirebaseController.Instance.Config.CoinsForUpdate = coins;
        GameUpdateScreen.Request();
        FinishReturnToMap();
        Assert.Equal("GameUpdateScreen", Top);
        Assert.False(GameUpdateScreen.IsPending);

        Stage.Run(1);
        var otherButton = button == "btn-claim" ? "btn-update" : "btn-claim";
        Assert.False(Window.Require($"MainContent/Window/{otherButton}").ActiveSelf);

        Tap(button);
        Stage.Run(2);
        Assert.Single(opened);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.Equal(coins > 0, Settings.Has("Game_Version_Name"));
    }

    /// <summary>
    /// The game reads the newest version several times at each start. Only a day on which the player has seen the
    /// window counts.
    /// </summary>
    [Fact]
    public void A_newer_game_is_offered_once_a_day()
    {
        OpenMap(level: 5);
        BuildInfo.Version = "2.0";

        Assert.False(IsOffered("2.0"));
        // It is due, but the player has not seen it yet.
        Assert.True(IsOffered("2.1", onMap: false));
        Assert.True(IsOffered("2.1"));
        Assert.False(IsOffered("2.1"));
        Assert.True(IsOffered("2.2"));

        // The next day, and also if the clock has been set back.
        foreach (var days in new[] { 1, -3 })
        {
            ((SteppedClock)Stage.DeviceClock).SetDeviceTime(Clock.UtcNow.AddDays(days));
            Assert.True(IsOffered("2.2"));
            Assert.False(IsOffered("2.2"));
        }

        bool IsOffered(string version, bool onMap = true)
        {
            GameUpdateOffer.OfferIfNewer(version);
            if (!onMap)
                return GameUpdateScreen.IsPending;
            FinishReturnToMap();
            if (Top != "GameUpdateScreen")
                return false;
            Stage.Run(1);
            Tap("btn-close");
            Until(() => Top == ScreenNames.Map);
            return true;
        }
    }

    [Fact]
    public void A_newer_game_that_is_needed_cannot_be_refused()
    {
        OpenMap(level: 5);
        List<Uri> opened = [];
        WebPage.Opener = opened.Add;
        BuildInfo.StorePage = "https://store.example/game";
        ScreenStack.Instance.OpenScreen("GameUpdateScreen");
        Window.SetActive(false);
        Window.Require<GameUpdateScreen>().IsForced = true;
        Window.SetActive(true);
        Stage.Run(1);
        Assert.False(Window.Require("MainContent/Window/btn-close").ActiveSelf);

        ScreenStack.Instance.RequestCloseTop();
        Tap("btn-update");
        Stage.Run(2);
        Assert.Single(opened);
        Assert.Equal("GameUpdateScreen", Top);
    }

    /// <summary>As when the player has come back from a level: then the map tells what it has to tell.</summary>
    private static void FinishReturnToMap() => Map.Object.Require<ReturnToMap>().End();
}
