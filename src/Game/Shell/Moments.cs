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
        Tell(
            level,
            BoostScreen.LevelStarted,
            LevelTournamentManager.LevelStarted,
            LevelReports.LevelStarted,
            LevelScoreboard.LevelStarted
        );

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
            SingleDaySaleController.Bought,
            OneTimeOfferManager.Bought,
            LevelScreen.Bought,
            BoostScreen.Bought,
            PurchaseThanks.Bought
        );

    private static void Tell<T>(T moment, params ReadOnlySpan<Action<T>> listeners)
    {
        foreach (var listener in listeners)
            Listeners.Call(listener, moment);
    }
}

/// <summary>A level that is being played.</summary>
/// <param name="Level">Its number.</param>
/// <param name="EventName">The special content it belongs to; empty on the map.</param>
public sealed record StartedLevel(int Level, string EventName);

/// <summary>A level that has just been won.</summary>
/// <param name="Record">The player's own record of it: what is written into it is saved.</param>
/// <param name="EventName">The special content it belongs to; empty on the map.</param>
/// <param name="IsFirst">It had never been won before.</param>
/// <param name="StarsBefore">The best of earlier plays.</param>
/// <param name="ScoreBefore">The best of earlier plays.</param>
/// <param name="MovesLeft">Those the player did not need.</param>
/// <param name="Blasts">Counted for the tournament for blasts.</param>
/// <param name="Ghosts">Counted for the tournament of ghosts.</param>
public sealed record WonLevel(
    LevelRecord Record,
    string EventName,
    bool IsFirst,
    int StarsBefore,
    int ScoreBefore,
    int MovesLeft,
    int Blasts,
    int Ghosts
)
{
    public int Level => Record.LevelNo;

    /// <summary>The win opens the next level.</summary>
    public bool UnlocksLevel { get; set; }

    /// <summary>Stars of this play. They may still rise while the board celebrates.</summary>
    public int Stars { get; set; }

    /// <summary>Score of this play. It may still rise while the board celebrates.</summary>
    public int Score { get; set; }

    /// <summary>No earlier play has brought a higher score.</summary>
    public bool IsHighScore => Score >= ScoreBefore;

    /// <summary>The player had lost the level, and played on with moves that were bought or given.</summary>
    public bool HasBeenRescued { get; init; }

    /// <summary>The stars count for a tournament that runs, and the map shows how they fly there.</summary>
    public bool ShowsStars { get; set; }

    /// <summary>The blasts count for a tournament that runs, and the map shows how they fly there.</summary>
    public bool ShowsBlasts { get; set; }
}

/// <summary>
/// Something that was bought for money, on its way from the store to the player and to all who hear of it.
/// </summary>
/// <param name="Product">What was bought, from the catalogue.</param>
/// <param name="Order">The number that the store has given this purchase.</param>
/// <param name="IsAwaited">The player has pressed the button in this run of the game. A purchase left open by an
/// earlier run comes by itself, and nobody waits for it.</param>
public sealed record BoughtProduct(CatalogueProduct Product, string Order, bool IsAwaited)
{
    /// <summary>All coins that the purchase has brought.</summary>
    public int Coins { get; set; }
}

/// <summary>Coins that came (above 0) or went.</summary>
/// <param name="Balance">What the player has now.</param>
/// <param name="Count">How many.</param>
/// <param name="Source">How they came; null when they were spent.</param>
public sealed record CoinChange(int Balance, int Count, string? Source);
