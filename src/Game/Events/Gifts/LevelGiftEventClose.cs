using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time of the gifts is over: shows which boxes were opened, and forgets the event.</summary>
public sealed class LevelGiftEventClose : Component, IWindow
{
    /// <summary>The boxes, each with a part "open" and a part "closed".</summary>
    public SceneObject? WoodBox, SilverBox, GoldBox;

    private bool isEmpty;

    protected override void OnEnable()
    {
        var gifts = LevelGiftEventController.Instance;
        gifts.NoteEndShown();
        Analytics.Instance.LogScreen("gift_tournament_closed");
        isEmpty = !LevelGiftEventController.HasBoxes;
        if (isEmpty) return;
        var levels = LevelGiftEventController.GiftEventLevels.Split(',');
        foreach (var (box, level) in new[] { WoodBox, SilverBox, GoldBox }.Zip(levels))
        {
            if (box == null) continue;
            box.ShowPart("open", level == "0");
            box.ShowPart("closed", level != "0");
        }

        gifts.ForgetEvent();
    }

    /// <summary>It was asked for, but the last box has been opened meanwhile.</summary>
    void IWindow.OnStacked()
    {
        if (isEmpty) OnClose();
    }

    void IWindow.OnClosed()
    {
        CloudGateway.Instance.LookForNextEvents();
        var blasts = BlastTournamentController.Instance;
        if (blasts.ShouldShowCloseScreen) MapController.Enqueue(new MapQueueEntry(blasts.Windows.End, true, PopupPriority.RuntimeCondition));
    }

    public void OnOkPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
