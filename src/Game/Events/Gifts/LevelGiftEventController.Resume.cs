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

        boxes = stored;
        TakeBestWonBox();
        if (boxes.Count == 0)
        {
            if (!ShouldShowRewardScreen)
                ForgetEvent();
            return;
        }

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

    /// <summary>
    /// A box whose level lies behind the player has been won. If there are several of those, only the best one is
    /// given, and the others are lost.
    /// </summary>
    private void TakeBestWonBox()
    {
        var won = boxes.FindAll(box => box.Level < UserProfile.LastUnlockedLevel);
        if (won.Count == 0)
            return;
        var best = won[^1];
        boxes.RemoveAll(box => won.Contains(box) && box != best);
        wonLevel = best.Level;
        ShouldShowRewardScreen = true;

        // At the end of the event, a box of wood that silver has overtaken is shown as opened. One of silver that gold
        // has overtaken is shown as closed.
        var isWoodOvertaken = won is [{ GiftType: GiftBoxType.Wood }, { GiftType: GiftBoxType.Silver }, ..];
        if (isWoodOvertaken)
            MarkAsOpened(won[0]);
    }
}
