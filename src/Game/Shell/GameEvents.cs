using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells everybody who wants to know when a level was won, coins have come, and the like. The lists below say who is
/// told, in this order. To hear of a moment, write a static method that takes its record and add it here. If one of
/// them fails, the others are still told.
/// </summary>
public static class GameEvents
{
    /// <summary>A level stands and is about to be shown.</summary>
    public static void LevelStarted(StartedLevel level) =>
        Notify(level, LevelCost.Charge, LevelTournamentManager.OnLevelStarted, LevelReports.OnLevelStarted);

    /// <summary>
    /// The level is won; the board has yet to celebrate, except in the introductory level. Told before the player's
    /// record is saved, so that what the events write into it is on disk with the win.
    /// </summary>
    public static void LevelWon(WonLevel win) =>
        Notify(
            win,
            EventCredits.OnLevelWon,
            LevelTournamentManager.OnLevelWon,
            TrophyTournamentManager.OnLevelWon,
            PhoneSettings.OnLevelWon,
            LevelReports.OnLevelWon,
            CloudReports.OnLevelWon
        );

    /// <summary>The level is lost for good: no rescue was taken, or the player gave up.</summary>
    public static void LevelLost(StartedLevel level) =>
        Notify(level, LevelReports.OnLevelLost, TrophyTournamentManager.OnLevelLost, EventCredits.OnLevelLost);

    /// <summary>A win has opened the next level of the road. Told once, with its new record.</summary>
    public static void LevelUnlocked(LevelRecord record) => Notify(record, CloudReports.OnLevelUnlocked);

    /// <summary>The player has received or spent coins.</summary>
    public static void CoinsChanged(CoinChange change) =>
        Notify(change, LevelReports.OnCoinsChanged, CloudReports.OnCoinsChanged);

    /// <summary>The player owns what was paid for. What the listeners write is on disk with it.</summary>
    public static void ProductBought(BoughtProduct purchase) =>
        Notify(
            purchase,
            CloudReports.OnBought,
            AdRemoval.OnBought,
            StarterPackController.OnBought,
            OfferController.OnBought,
            HighestPriceOnDevice.OnBought,
            OneTimeOfferManager.OnBought,
            NewPowers.UpdateAfterPurchase,
            BoostScreen.OnBought,
            PurchaseThanks.OnBought
        );

    private static void Notify<T>(T moment, params ReadOnlySpan<Action<T>> listeners)
    {
        foreach (var listener in listeners)
            Listeners.Call(listener, moment);
    }
}
