using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reports for the makers that the player has opened a gift box of the road.</summary>
internal static class GiftReports
{
    internal static void ReportOpened(GiftBoxType kind)
    {
        if (kind == GiftBoxType.Gold)
            ReportWholeEvent();

        var number = Array.IndexOf(LevelGiftBox.Kinds, kind) + 1;
        Analytics.Instance.LogGift($"gift_{number}");
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Gift");
        Analytics.Instance.LogScreen("gift_tournament_rewards");
    }

    /// <summary>The box of gold is the last one: the player has come to the end of the event once more.</summary>
    private static void ReportWholeEvent()
    {
        const string countKey = "gift_Event_completed_count";
        Settings.Increment(countKey);
        Analytics.Instance.SetUserProperty("gift", Settings.GetInt(countKey).ToString(CultureInfo.InvariantCulture));
    }
}
