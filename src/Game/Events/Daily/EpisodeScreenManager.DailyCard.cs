/*
 * Queues the daily rewards window from two triggers, the news entry and the manager's event, which
 * meet in one handler that waits 0.4 seconds first.
 */
namespace Pelloria.Game;

/// <summary>The card of the day on the map.</summary>
public partial class EpisodeScreenManager
{
    private const float DailyBonusDelay = 0.4f;

    private static News DailyCard => new(_ => MegaBonusManager.Instance.ShowDailyBonus && !MegaBonusManager.Instance.IsCardSeen, map => map.dailyBonusActivated(true)) { OnEveryMap = true };

    private static bool IsLevelPlayed => GamePlayUI.instance != null && GamePlayUI.instance.isGamePlay;

    /// <summary>
    /// Pair each true with a later false: a second true in between would add the handler twice.
    /// </summary>
    private void ListenToDays(bool listens)
    {
        if (listens) MegaBonusManager.DailybonusActivated += dailyBonusActivated;
        else MegaBonusManager.DailybonusActivated -= dailyBonusActivated;
    }

    public void dailyBonusActivated(bool arg1)
    {
        if (arg1 && !IsLevelPlayed) CallLater(nameof(CallDailyRewards), DailyBonusDelay);
    }

    /// <summary>
    /// Tests for a running level again, since one may have begun during the delay.
    /// </summary>
    public void CallDailyRewards()
    {
        // The calendar may have shown it since.
        if (!IsLevelPlayed && !MegaBonusManager.Instance.IsCardSeen) Queue("DailyRewards", PopupPriority.DailyRewards);
    }
}
