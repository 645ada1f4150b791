using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Puts the three gift boxes on levels of the road.</summary>
public sealed partial class LevelGiftEventController
{
    /// <summary>
    /// Puts the three boxes on levels drawn from their ranges. Nothing happens while there are other boxes.
    /// </summary>
    /// <param name="announced">Its id is 0 for the first event, which the cloud does not know.</param>
    public void PlaceBoxes(LevelGiftEventRow announced)
    {
        if (StoredGiftEvent.HasBoxes || !IsFarEnoughFor(announced))
            return;
        var drawn = GiftBoxDraw.DrawBoxes(announced);
        if (drawn.Count == 0)
            return;

        var timeLeft = DateText.Read(announced.EndDate) - Clock.Utc;
        if (timeLeft >= EventTime.ShortestEvent)
        {
            boxes.ReplaceBy(drawn);
            StoredGiftEvent.Store(announced, [.. drawn.Select(box => box.Level)], timeLeft);
            BeginEvent(announced.Id, timeLeft);
        }
        else if (!ShouldShowRewardScreen)
            ForgetEvent();
    }

    private static bool IsFarEnoughFor(LevelGiftEventRow announced)
    {
        var isFirstEvent = announced.Id == 0;
        return isFirstEvent || UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeGifts;
    }

    private void BeginEvent(int eventId, TimeSpan timeLeft)
    {
        LevelGiftEventClock.Instance.StartTimer(timeLeft);
        GiftEventCounts.CountPlayer(eventId);
        ShouldShowStartScreen = true;
        Listeners.Call(OnLevelGiftEventStarted);
    }
}
