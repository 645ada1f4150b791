namespace Pelloria.Game;

/// <summary>Opens the card of the day on the map: after a return to it, or as soon as a new day brings one.</summary>
public partial class MapController
{
    /// <summary>Seconds until the window of the card is put into the map's queue.</summary>
    private const float DailyCardDelay = 0.4f;

    private static News DailyCard =>
        new(
            _ => MegaBonusManager.Instance.IsDailyCardWaiting && !MegaBonusManager.Instance.IsCardSeen,
            map => map.OnDailyCardDue()
        )
        {
            OnEveryMap = true,
        };

    private static bool IsLevelPlayed => LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning;

    private void ListenToDays(bool listens)
    {
        if (listens)
            MegaBonusManager.OnDailyCardDue += OnDailyCardDue;
        else
            MegaBonusManager.OnDailyCardDue -= OnDailyCardDue;
    }

    public void OnDailyCardDue()
    {
        if (!IsLevelPlayed)
            CallLater(nameof(QueueDailyCard), DailyCardDelay);
    }

    public void QueueDailyCard()
    {
        // The player may have opened it from the calendar meanwhile.
        if (!IsLevelPlayed && !MegaBonusManager.Instance.IsCardSeen)
            Queue("DailyRewards", PopupPriority.DailyRewards);
    }
}
