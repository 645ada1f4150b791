namespace Pelloria.Game;

/// <summary>Opens the card of the day on the map: after a return to it, or as soon as a new day brings one.</summary>
public sealed class DailyCardOnMap : MapListener
{
    /// <summary>Seconds until the window of the card is put into the map's queue.</summary>
    private const float QueueDelay = 0.4f;

    private static DailyCard Today => DailyCard.Instance;

    // ---- After a return to the map ----

    internal static News Card =>
        new(() => Today.IsWaiting && !Today.IsSeen, () => Map.Object.Require<DailyCardOnMap>().QueueSoon())
        {
            IsToldOnEveryMap = true,
        };

    // ---- While the map is there ----

    protected override void Listen() => DailyCard.OnDue += QueueSoon;

    protected override void StopListening() => DailyCard.OnDue -= QueueSoon;

    /// <summary>The map is hidden: its next return opens the card.</summary>
    private static bool IsInLevel => LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning;

    private void QueueSoon()
    {
        if (!IsInLevel)
            CallLater(nameof(QueueCard), QueueDelay);
    }

    public void QueueCard()
    {
        // The player may have opened it from the calendar meanwhile.
        if (!IsInLevel && !Today.IsSeen)
            MapQueue.Enqueue(nameof(DailyRewards), PopupPriority.DailyRewards);
    }
}
