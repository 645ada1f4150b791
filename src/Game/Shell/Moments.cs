using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells everybody who wants to know when a level was won, coins have come, and the like. The lists below say who is
/// told, in this order. To hear of a moment, write a static method that takes its record and add it here. If one of
/// them fails, the others are still told.
/// </summary>
public static class Moments
{
    /// <summary>A level stands and is about to be shown.</summary>
    public static void LevelStarted(StartedLevel level) =>
        Tell(level, LevelCost.Take, LevelTournamentManager.LevelStarted, LevelReports.LevelStarted);

    /// <summary>
    /// All goals are met; the board only begins to celebrate. Told before the player's record is saved, so that what
    /// the events write into it is on disk with the win.
    /// </summary>
    public static void LevelWon(WonLevel win) =>
        Tell(
            win,
            EventCredits.LevelWon,
            LevelTournamentManager.LevelWon,
            TrophyTournamentManager.LevelWon,
            TelephoneSettings.LevelWon,
            LevelReports.LevelWon,
            CloudReports.LevelWon
        );

    /// <summary>The level is lost for good: no rescue was taken, or the player gave up.</summary>
    public static void LevelLost(StartedLevel level) =>
        Tell(level, LevelReports.LevelLost, TrophyTournamentManager.LevelLost, EventCredits.LevelLost);

    /// <summary>A level can be played that was closed before. Told once, with its new record.</summary>
    public static void LevelUnlocked(LevelRecord record) => Tell(record, CloudReports.LevelUnlocked);

    /// <summary>The player has received or spent coins.</summary>
    public static void CoinsChanged(CoinChange change) =>
        Tell(change, LevelReports.CoinsChanged, CloudReports.CoinsChanged);

    /// <summary>The player owns what was paid for. What the listeners write is on disk with it.</summary>
    public static void Bought(BoughtProduct purchase) =>
        Tell(
            purchase,
            CloudReports.Bought,
            AdRemoval.Bought,
            StarterPackController.Bought,
            OfferController.Bought,
            HighestPriceHere.Bought,
            OneTimeOfferManager.Bought,
            NewPowers.UpdateAfterPurchase,
            BoostScreen.Bought,
            PurchaseThanks.Bought
        );

    private static void Tell<T>(T moment, params ReadOnlySpan<Action<T>> listeners)
    {
        foreach (var listener in listeners)
            Listeners.Call(listener, moment);
    }
}
