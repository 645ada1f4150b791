namespace Pelloria.Game;

/// <summary>
/// Finds the three gift boxes again after a new start of the game, or when the player's progress comes from another
/// device. Levels may have been won meanwhile.
/// </summary>
public sealed partial class LevelGiftEventController
{
    public void ResumeEvent()
    {
        if (!StoredGiftEvent.HasBoxes)
            return;
        if (StoredGiftEvent.ReadBoxes() is not { } stored)
        {
            ForgetEvent();
            return;
        }

        boxes.ReplaceBy(stored);
        TakeBestWonBox();
        if (GiftBoxes.Count > 0)
            ResumeTime();
        else if (!ShouldShowRewardScreen)
            ForgetEvent();
    }

    /// <summary>The boxes stand on the road for the rest of their time, or the map tells that it is over.</summary>
    private void ResumeTime()
    {
        var timeLeft = StoredGiftEvent.FindTimeLeft();
        if (timeLeft <= TimeSpan.Zero)
        {
            ShouldShowCloseScreen = true;
            return;
        }

        // The game may have been closed before the player was told of the boxes.
        ShouldShowStartScreen = !ShouldShowRewardScreen && !StoredGiftEvent.IsTold;
        LevelGiftEventClock.Instance.StartTimer(timeLeft);
    }

    /// <summary>Of the boxes whose levels have been won meanwhile, the player can open the best one.</summary>
    private void TakeBestWonBox()
    {
        var won = boxes.KeepBestWon();
        if (won.Count == 0)
            return;
        ShouldShowRewardScreen = true;

        // At the end of the event, a box of wood that silver has overtaken is shown as opened. One of silver that gold
        // has overtaken is shown as closed.
        var isWoodOvertaken = won is [{ GiftType: GiftBoxType.Wood }, { GiftType: GiftBoxType.Silver }, ..];
        if (isWoodOvertaken)
            StoredGiftEvent.MarkAsOpened(won[0]);
    }
}
