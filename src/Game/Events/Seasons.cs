namespace Pelloria.Game;

/// <summary>
/// A season dresses the game for a feast such as Christmas, and has levels of its own. Older names in code, settings
/// and files call it a theme.
/// </summary>
public static class Seasons
{
    /// <summary>
    /// The season that this game has. Its name stands in the records of its levels, and in settings.
    /// </summary>
    public const string Current = "Christmas2019";

    /// <summary>
    /// Whether the game is dressed for the season now, and players can enter its levels. False for the rest of the
    /// year: a version of the game that comes out for the feast has true here.
    /// </summary>
    public static bool AreOn => false;

    /// <summary>Players who have come further than this level of the road may play the season.</summary>
    public const int UnlockLevel = 10;

    /// <summary>How often one player may buy from the sale of the season.</summary>
    public const int MaxPurchases = 5;

    // ---- Its levels ----

    internal const int Levels = 25;

    /// <summary>The level on which a gift box stands.</summary>
    public const int GiftLevel = 15;

    /// <summary>What the gift box holds. Tests set other gifts.</summary>
    public static string Gift { get; internal set; } = "InfiniteLife_2";

    /// <summary>The map shows the levels of the season from now on, open as far as the player has come.</summary>
    internal static void Start()
    {
        EventLevels.StartEvent(Current, Levels);
        EventLevels.UnlockUpTo(EventLevels.FindNewestOpen(Current));
    }
}
