using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Helps the shop, and the window that opens when a product is missing, to pay coins for watching an advertising clip.
/// </summary>
internal static class ClipCoins
{
    private const float ThanksDelay = 0.5f;

    /// <returns>Whether a clip has begun. If not, the player has been told why.</returns>
    internal static bool Show(AdMobController.AdPlacement placement)
    {
        if (!Internet.IsReachable)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", true);
            return false;
        }

        if (!AdMobController.Instance.IsAdAvailable())
        {
            ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg", true);
            return false;
        }

        AdMobController.Instance.ShowRewardedVideo(placement);
        return true;
    }

    /// <summary>Gives the player the coins, and thanks them a moment later.</summary>
    /// <param name="window">The window that has shown the clip.</param>
    /// <param name="closesWindow">That window closes when the thanks come.</param>
    internal static void Pay(int coins, SceneObject window, bool closesWindow)
    {
        // Not together with the thanks, as the player may close the window before they come.
        UserProfile.AddCoins(coins, source: UserProfile.FreeCoinsSource);
        CoinLabel.CoinsInFlight = coins;
        ScreenStack.Instance.StartRoutine(Thank(window, closesWindow));
    }

    private static IEnumerator<Wait> Thank(SceneObject window, bool closesWindow)
    {
        yield return Wait.Seconds(ThanksDelay);
        var isStillThere = ScreenStack.Instance.PeekScreen() == window;
        if (!isStillThere)
        {
            // Nobody thanks the player, so the counter has to show the coins now.
            CoinLabel.CoinsInFlight = 0;
            yield break;
        }

        if (closesWindow)
            ScreenStack.Instance.Close(window);
        PurchaseSuccess.Open();
    }
}
