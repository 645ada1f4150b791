using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The button that sells all lives for coins.</summary>
public sealed partial class LifeScreen
{
    /// <summary>Coins for all lives.</summary>
    private const int RefillPrice = 12;

    public string LifeAddedSound = "";

    public void OnRefillClick(Button button)
    {
        if (ButtonTaps.TryTap(button, inputPause: 1))
            CallLater(nameof(OnRefill), ButtonTime);
    }

    /// <summary>
    /// Sells all lives. Coins and lives change in one call, so that neither is saved without the other.
    /// </summary>
    public void OnRefill()
    {
        const float growth = 0.3f;
        if (Lives.LivesCount >= LifeController.MaxLivesCount)
        {
            OnClose();
            return;
        }

        if (!Wallet.Spend(RefillPrice))
        {
            OfferCoins();
            return;
        }

        NewestLevelCounts.AddCoinsSpentOnLives(RefillPrice);
        Analytics.Instance.LogCoinsSpent(VirtualItem.Life, RefillPrice);
        // The player sees the lives arrive: the window closes a moment later, and not at once.
        closesWithFirstLife = false;
        Lives.AddLives(LifeController.MaxLivesCount);
        Object.PlaySound(LifeAddedSound);
        if (LivesText != null)
            LivesText.Object.DoPunchScale(new Vector3(growth, growth, 0), ButtonTime);
        CallLater(nameof(OnClose), ButtonTime);
    }

    /// <summary>Opens the shop. When it has closed, this window comes back.</summary>
    private void OfferCoins()
    {
        var leadsToLevel = windowAfter.LeadsToLevel;
        ScreenStack.Instance.SuspendTopWindow(() =>
        {
            if (MapScreen.Instance != null)
                LifeWindows.Open(leadsToLevel);
        });
        ShopScreen.Open(nameof(LifeScreen));
    }
}
