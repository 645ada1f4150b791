namespace Pelloria.Game;

/// <summary>Opens the card of the day on the map: after a return to it, or as soon as a new day brings one.</summary>
public sealed class DailyCardOnMap : MapListener
{
    /// <summary>Seconds until the window of the card is put into the map's queue.</summary>
    private const float QueueDelay = 0.4f;

    private static MegaBonusManager Bonus => MegaBonusManager.Instance;

    internal static News Card =>
        new(() => Bonus.IsDailyCardWaiting && !Bonus.IsCardSeen, () => Map.Object.Require<DailyCardOnMap>().QueueSoon())
        {
            OnEveryMap = true,
        };

    private static bool IsLevelPlayed => LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning;

    protected override void Listen() => MegaBonusManager.OnDailyCardDue += QueueSoon;

    protected override void StopListening() => MegaBonusManager.OnDailyCardDue -= QueueSoon;

    private void QueueSoon()
    {
        if (!IsLevelPlayed)
            CallLater(nameof(QueueCard), QueueDelay);
    }

    public void QueueCard()
    {
        // The player may have opened it from the calendar meanwhile.
        if (!IsLevelPlayed && !Bonus.IsCardSeen)
            MapQueue.Enqueue(nameof(DailyRewards), PopupPriority.DailyRewards);
    }
}
