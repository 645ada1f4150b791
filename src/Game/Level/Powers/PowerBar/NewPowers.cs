using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows in the bar of a running level that the player has got more of a power.</summary>
internal static class NewPowers
{
    /// <summary>Seconds until the shop has gone, and the player sees the bar again.</summary>
    private const float ShopClosing = LevelPowerPurchase.CloseDelay + 0.5f;

    /// <summary>The shop has sold something. A bundle may hold powers.</summary>
    internal static void UpdateAfterPurchase(BoughtProduct purchase)
    {
        var screen = LevelScreen.Instance;
        if (purchase.Product.IsBundle && screen != null && screen.IsLevelRunning)
            screen.PowerBar.ShowCounts();
    }

    /// <summary>The player has just bought some of a power: shows the new number, with a sparkle.</summary>
    internal static void ShowBought(int id)
    {
        var screen = LevelScreen.Instance;
        if (screen != null && screen.IsLevelRunning && screen.PowerBar.ButtonOf(id) != null)
            screen.StartRoutine(SparkleAfterShop(screen, id));
    }

    private static IEnumerator<Wait> SparkleAfterShop(LevelScreen screen, int id)
    {
        yield return Wait.Seconds(ShopClosing);
        screen.PowerBar.ShowCount(id);
        if (screen.PowerBar.ButtonOf(id) is { } button)
            PowerButton.SparkleOnCount(button);
    }

    /// <summary>
    /// The player has got a power for an advertising clip: it comes out of a box and flies to its button, which then
    /// counts it.
    /// </summary>
    internal static void ShowReceived(int id)
    {
        var screen = LevelScreen.Instance;
        if (screen != null && screen.IsLevelRunning)
            screen.StartRoutine(FlyFromBox(screen, id));
    }

    private static IEnumerator<Wait> FlyFromBox(LevelScreen screen, int id)
    {
        var prize = Power.Of(id)?.Reward;
        if (prize is { } kind && screen.PowerBar.ButtonOf(id) is { } button && RewardBoxWindow.Open() is { } box)
        {
            box.StartRoutine(new LevelRewardBox(box).ShowPower(kind, button, landsOnCorner: true));
            // The box removes itself when the power has landed.
            while (box != null)
                yield return Wait.Frame;
            PowerButton.Sparkle(button);
        }

        screen.PowerBar.ShowCount(id);
    }
}
