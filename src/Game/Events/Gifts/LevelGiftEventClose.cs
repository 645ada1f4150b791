using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time of the gifts is over: shows which boxes were opened, and forgets the event.</summary>
public sealed class LevelGiftEventClose : Component, IWindow
{
    /// <summary>The boxes, each with a part "open" and a part "closed".</summary>
    public SceneObject? LevelGift_1, LevelGift_2, LevelGift_3;

    private bool isEmpty;

    protected override void OnEnable()
    {
        var gifts = LevelGiftEventController.Instance;
        gifts.doShowCloseScreen = false;
        Analytics.Instance.LogScreenName("gift_tournament_closed");
        isEmpty = gifts.GiftEventLevels.Length == 0;
        if (isEmpty) return;
        var levels = gifts.GiftEventLevels.Split(',');
        foreach (var (box, level) in new[] { LevelGift_1, LevelGift_2, LevelGift_3 }.Zip(levels))
        {
            if (box == null) continue;
            box.ShowPart("open", level == "0");
            box.ShowPart("closed", level != "0");
        }

        gifts.CallOnGiftTimerComplete();
    }

    /// <summary>It was asked for, but the last box has been opened meanwhile.</summary>
    void IWindow.OnStacked()
    {
        if (isEmpty) OnClose();
    }

    void IWindow.OnClosed()
    {
        DataBaseManager.instance.LookForNextEvents();
        var blasts = TournamentController.instance;
        if (blasts.doShowCloseScreen) EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(blasts.Windows.End, true, PopupPriority.RuntimeCondition));
    }

    public void OnOkPressed(Button clickedButton) => this.Tap(clickedButton, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
