using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player that the time of the gift boxes is over, and which of them they have opened. The event is forgotten
/// with that.
/// </summary>
public sealed class LevelGiftEventClose : Component, IWindow
{
    /// <summary>The boxes, each with a part "open" and a part "closed".</summary>
    public SceneObject? WoodBox,
        SilverBox,
        GoldBox;

    /// <summary>
    /// The last box was opened after this window had been asked for: there is nothing to tell, and it closes at once.
    /// </summary>
    private bool isEmpty;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("gift_tournament_closed");
        isEmpty = !StoredGiftEvent.HasBoxes;
        if (isEmpty)
            return;
        // Both are in the order wood, silver, gold.
        foreach (var (box, storedLevel) in new[] { WoodBox, SilverBox, GoldBox }.Zip(StoredGiftEvent.Levels))
        {
            // StoredGiftEvent.MarkAsOpened has replaced the level of an opened box by 0.
            var isOpened = storedLevel == 0;
            if (box != null)
                ShowBox(box, isOpened);
        }

        LevelGiftEventController.Instance.ClearEvent();
    }

    private static void ShowBox(SceneObject box, bool isOpened)
    {
        box.ShowPart("open", isOpened);
        box.ShowPart("closed", !isOpened);
    }

    void IWindow.OnStacked()
    {
        if (isEmpty)
            OnClose();
    }

    void IWindow.OnClosed()
    {
        EventSearchSchedule.OnEventEnded();
        QueueBlastTournamentEnd();
    }

    /// <summary>
    /// If the tournament for blasts has ended, too, and without a prize, the player hears of that next.
    /// </summary>
    private static void QueueBlastTournamentEnd()
    {
        var blasts = BlastTournamentController.Instance;
        if (blasts.HasEndedWithoutPrize)
            MapQueue.Enqueue(blasts.Windows.NoPrize, PopupPriority.Urgent);
    }

    public void OnOkPressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
