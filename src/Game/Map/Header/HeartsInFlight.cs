namespace Pelloria.Game;

/// <summary>
/// Counts lives that the player has already, but whose hearts are still flying to the header. No
/// <see cref="LifePanel"/> shows them before they land.
/// </summary>
public static class HeartsInFlight
{
    public static int Count { get; private set; }

    /// <summary>A heart sets out for the header; <see cref="Land"/> follows when it arrives.</summary>
    public static void Start() => SetCount(Count + 1);

    public static void Land() => SetCount(Math.Max(Count - 1, 0));

    /// <summary>
    /// Counts all hearts at once. Those that were still flying never arrive if the map or the window below them is
    /// left.
    /// </summary>
    public static void LandAll() => SetCount(0);

    private static void SetCount(int hearts)
    {
        Count = hearts;
        if (LifeController.Instance != null)
            LifeController.Instance.NotifyLifeCount();
    }
}
