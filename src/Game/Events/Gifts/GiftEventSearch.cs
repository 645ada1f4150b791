namespace Pelloria.Game;

/// <summary>Asks the cloud whether an event with gift boxes runs.</summary>
internal static class GiftEventSearch
{
    internal const string Table = "PL_GiftTournamentDetails";

    /// <summary>
    /// Looks for the next event. If opened boxes of the last one have yet to be reported, that comes first.
    /// </summary>
    internal static void ReportThenSearch()
    {
        var isLastEventOver = !StoredGiftEvent.HasBoxes;
        var isReportDue = StoredGiftEvent.Id > 0 && StoredGiftEvent.UnreportedCount > 0;
        if (isLastEventOver && isReportDue)
            GiftEventCounts.ReportOpenedBoxes(shouldSearchForNextEvent: true);
        else
            Search();
    }

    /// <summary>
    /// Goes on with the boxes that are placed, or looks for new ones once the time of the last ones has passed.
    /// </summary>
    internal static void Search()
    {
        if (!EventSearchSchedule.RequireCloudOrRetryLater())
            return;
        if (StoredGiftEvent.HasBoxes)
        {
            LevelGiftEventController.Instance.ResumeEvent();
            return;
        }

        if (!EventTime.IsStillRunning(StoredGiftEvent.End))
            EventAnnouncements.Read(Table, EventAnnouncements.ReadEvent<LevelGiftEventRow>, Start);
    }

    private static void Start(List<LevelGiftEventRow> running)
    {
        // If the table has two that run at once, neither begins.
        if (running is not [var announced])
            return;
        var isTooLate = EventTime.LeftUntil(announced.EndDate) < EventTime.MinTimeLeft;
        // The player has had the boxes of this event. Search only looks for it again while more than
        // EventEnd.MaxDuration is left.
        var isPlayed = announced.EndDate == StoredGiftEvent.End;
        if (!isTooLate && !isPlayed)
            LevelGiftEventController.Instance.PlaceBoxes(announced);
    }
}
