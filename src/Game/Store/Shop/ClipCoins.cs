using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows an advertising clip from a window, and pays the player coins for watching it to its end.</summary>
/// <param name="window">The window that shows the clip.</param>
/// <param name="placement">Tells the clips of this window from those of others.</param>
/// <param name="coins">How many coins the player gets.</param>
/// <param name="closesWindow">The window closes when the player is thanked.</param>
internal sealed class ClipCoins(SceneObject window, AdMobController.AdPlacement placement, int coins, bool closesWindow)
{
    private const float ThanksDelay = 0.5f;

    private readonly AwaitedClip clip = new(placement);

    internal void Listen() => clip.Listen(whenSeen: Pay);

    internal void StopListening() => clip.StopListening();

    /// <summary>Shows a clip, or tells the player why there is none.</summary>
    internal void ShowClip()
    {
        if (!Internet.IsReachable)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
            return;
        }

        if (!AdMobController.Instance.IsClipAvailable())
        {
            ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg");
            return;
        }

        clip.Play();
    }

    private void Pay()
    {
        // The coins are paid at once: the player may close the window before the thanks come.
        Wallet.Add(coins, CoinSource.Free);
        // The counter shows them as they land: see FlyingRewards.
        CoinLabel.CoinsInFlight = coins;
        ScreenStack.Instance.StartRoutine(Thank());
    }

    private IEnumerator<Wait> Thank()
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
        PurchaseSuccess.OpenAfterClip(coins);
    }
}
