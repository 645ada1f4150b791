namespace Pelloria.Game;

/// <summary>
/// Counts how often the window of the personal offer has opened in this session, after a tap or by itself.
/// </summary>
public static class OfferPopups
{
    [PerPlayer]
    private static int count;

    /// <summary>
    /// After so many openings in a session the window no longer opens by itself. The row OfferPopup_Count of
    /// PL_ConstantsData.json wins.
    /// </summary>
    public static int MaxPerSession { get; internal set; } = 2;

    internal static bool IsLimitReached => count >= MaxPerSession;

    internal static void CountPopup() => count++;

    internal static void StartSession() => count = 0;
}
