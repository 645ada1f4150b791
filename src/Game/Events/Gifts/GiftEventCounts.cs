using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Counts in the cloud who takes part in an event with gift boxes, and how many boxes they open.</summary>
internal static class GiftEventCounts
{
    /// <param name="eventId">0 for the first event, which the cloud does not know: then nobody is counted.</param>
    internal static void CountPlayer(int eventId)
    {
        var isFromCloud = eventId > 0;
        if (!isFromCloud)
            return;
        PlayerCounters.CountStartedEvent("Gift_Tournament");
        if (CloudAccess.IsAvailable)
            CloudRow.Update(GiftEventSearch.Table, new Row { ["Id"] = eventId }, [Change.Increment("TotalUsers")]);
    }

    internal static void CountButtonTap() =>
        EventCounter.Increment(GiftEventSearch.Table, StoredGiftEvent.Id, "GiftButtonClick");

    /// <summary>
    /// Counts the player among those who have opened one, two or three boxes of the last event. Called only if they
    /// have opened any. Until the cloud has answered, each look for events sends this again.
    /// </summary>
    /// <param name="shouldSearchForNextEvent">Once it is counted, the next event is looked for.</param>
    internal static void ReportOpenedBoxes(bool shouldSearchForNextEvent)
    {
        var opened = StoredGiftEvent.UnreportedCount is 2 or 3 ? StoredGiftEvent.UnreportedCount : 1;
        var counter = $"Gifts_{opened}_Completed";
        EventCounter.Increment(GiftEventSearch.Table, StoredGiftEvent.Id, counter, () =>
        {
            StoredGiftEvent.UnreportedCount = 0;
            if (shouldSearchForNextEvent)
                GiftEventSearch.Search();
        });
    }
}
