using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud whether an event with gift boxes runs, and counts who takes part and how many boxes they open.
/// </summary>
public sealed partial class CloudGateway
{
    private const string GiftTable = "PL_GiftTournamentDetails";

    /// <summary>The next event is looked for once the opened boxes of the last one have been reported.</summary>
    private void UpdateGiftEvent()
    {
        var isReportDue = StoredGiftEvent.Id > 0 && StoredGiftEvent.UnreportedCount > 0;
        if (isReportDue && !StoredGiftEvent.HasBoxes)
            ReportOpenedGifts(shouldLookForNext: true);
        else
            LookForGiftEvents();
    }

    /// <summary>
    /// Goes on with the boxes that are placed, or looks for new ones once the time of the last ones has passed.
    /// </summary>
    public void LookForGiftEvents()
    {
        if (!RequireCloudForEvents())
            return;
        if (StoredGiftEvent.HasBoxes)
        {
            LevelGiftEventController.Instance.ResumeEvent();
            return;
        }

        var timeLeft = TimeOf(StoredGiftEvent.End) - Now;
        // An end that lies too far ahead was stored while the clock stood wrong, and must not keep all other events
        // away.
        var isLastStillRunning = timeLeft > TimeSpan.Zero && timeLeft <= EventEnd.Longest;
        if (!isLastStillRunning)
            ReadEvents<LevelGiftEventRow>(GiftTable, Gather, BeginGiftEvent);
    }

    private static void BeginGiftEvent(List<LevelGiftEventRow> running)
    {
        if (running is not [var announced])
            return;
        var isTooLate = TimeOf(announced.EndDate) - Now < ShortestEvent;
        // Its boxes are won already: it only lasts longer than others do.
        var isOver = announced.EndDate == StoredGiftEvent.End;
        if (!isTooLate && !isOver)
            LevelGiftEventController.Instance.PlaceBoxes(announced);
    }

    public void CountGiftEventPlayer(int eventId)
    {
        if (IsCloudAvailable && eventId > 0)
            UpdateRow("TotalUsers", GiftTable, new Row { ["Id"] = eventId }, [Change.Raise("TotalUsers")]);
    }

    public void CountGiftButtonTap() => CountInEvent(GiftTable, StoredGiftEvent.Id, "GiftButtonClick");

    /// <summary>Until this has arrived it is sent again at each look for events.</summary>
    public void ReportOpenedGifts(bool shouldLookForNext)
    {
        var counter = StoredGiftEvent.UnreportedCount switch
        {
            3 => "Gifts_3_Completed",
            2 => "Gifts_2_Completed",
            _ => "Gifts_1_Completed",
        };
        CountInEvent(GiftTable, StoredGiftEvent.Id, counter, () =>
        {
            StoredGiftEvent.UnreportedCount = 0;
            if (shouldLookForNext)
                LookForGiftEvents();
        });
    }
}
