using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud whether an event with gift boxes runs, and counts who takes part and how many boxes they open.
/// </summary>
public sealed partial class CloudGateway
{
    private const string GiftTable = "PL_GiftTournamentDetails";

    /// <summary>
    /// Goes on with the boxes that are placed, or looks for new ones once the time of the last ones has passed.
    /// </summary>
    public void LookForGiftEvents()
    {
        if (!MayLookForEvents())
            return;
        if (LevelGiftEventController.HasBoxes)
        {
            LevelGiftEventController.Instance.ResumeEvent();
            return;
        }

        // An end that lies too far ahead was stored while the clock stood wrong, and must not keep all other events
        // away.
        var left = TimeOf(Settings.GetText(LevelGiftEventController.EndKey)) - Now;
        if (left > TimeSpan.Zero && left <= EventEnd.Longest)
            return;
        ReadEvents<LevelGiftEventRow>(GiftTable, Gather, BeginGiftEvent);
    }

    private static void BeginGiftEvent(List<LevelGiftEventRow> running)
    {
        if (running is not [var row])
            return;
        var left = TimeOf(row.EndDate) - Now;
        // Its boxes are won already: it only lasts longer than others do.
        if (left < ShortestEvent || row.EndDate == Settings.GetText(LevelGiftEventController.EndKey))
            return;
        LevelGiftEventController.Instance.PlaceBoxes(
            [row.Level_CapLimit_1, row.Level_CapLimit_2, row.Level_CapLimit_3],
            row.Rewards,
            row.EndDate,
            row.Id,
            left.TotalHours,
            ignoresMinimumLevel: false
        );
    }

    public void CountGiftEventPlayer(int eventId)
    {
        if (IsCloudAvailable && eventId > 0)
            UpdateRow("TotalUsers", GiftTable, new Row { ["Id"] = eventId }, [Change.Raise("TotalUsers")]);
    }

    public void CountGiftButtonTap(string eventId) =>
        CountInEvent(GiftTable, eventId.ToIntOrDefault(0), "GiftButtonClick");

    /// <summary>Until this has arrived it is sent again at each look for events.</summary>
    public void ReportOpenedGifts(string eventId, bool shouldLookForNext) =>
        CountInEvent(
            GiftTable,
            eventId.ToIntOrDefault(0),
            LevelGiftEventController.UnreportedCount switch
            {
                3 => "Gifts_3_Completed",
                2 => "Gifts_2_Completed",
                _ => "Gifts_1_Completed",
            },
            () => OnOpenedGiftsReported(shouldLookForNext)
        );

    public void OnOpenedGiftsReported(bool shouldLookForNext)
    {
        LevelGiftEventController.NoteReported();
        if (shouldLookForNext)
            LookForGiftEvents();
    }
}
