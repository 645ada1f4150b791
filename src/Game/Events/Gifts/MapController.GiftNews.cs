namespace Pelloria.Game;

/// <summary>The gift boxes are announced, opened, and over.</summary>
public partial class MapController
{
    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    private static News GiftBoxNews => new(_ => Gifts.ShouldShowStartScreen || Gifts.ShouldShowRewardScreen || Gifts.ShouldShowCloseScreen, map =>
    {
        if (Gifts.ShouldShowStartScreen) map.TellGiftEvent("LevelGiftEventStart", PopupPriority.RuntimeCondition);
        if (Gifts.ShouldShowRewardScreen) map.TellGiftEvent("LevelGiftEventWinner", PopupPriority.RuntimeCondition);
        if (Gifts.ShouldShowCloseScreen) map.TellGiftEvent("LevelGiftEventClose", PopupPriority.RuntimeCondition);
    });

    private void ListenToGifts(bool listens)
    {
        if (listens)
        {
            LevelGiftEventController.OnLevelGiftEventStarted += OnLevelGiftEventStarted;
            LevelGiftEventController.OnLevelGiftEventEnded += OnLevelGiftEventEnded;
            return;
        }

        LevelGiftEventController.OnLevelGiftEventStarted -= OnLevelGiftEventStarted;
        LevelGiftEventController.OnLevelGiftEventEnded -= OnLevelGiftEventEnded;
    }

    public void OnLevelGiftEventStarted()
    {
        if (ShowsTournament) return;
        InputController.Instance.EnableInput();
        TellGiftEvent("LevelGiftEventStart", PopupPriority.Gift);
    }

    public void OnLevelGiftEventEnded()
    {
        if (ShowsTournament || !Gifts.ShouldShowCloseScreen) return;
        InputController.Instance.DisableInputFor(1);
        TellGiftEvent("LevelGiftEventClose", PopupPriority.Gift);
    }

    /// <summary>Whoever hurries on opens a won box before the next level, whose own box would take its place.</summary>
    /// <returns>Whether it opens now; the level's window follows.</returns>
    internal static bool OpensWonBoxFirst()
    {
        if (!Gifts.ShouldShowRewardScreen || IsTournament || !IsMapOnTop) return false;
        ForgetEntries(static one => one.Name == nameof(LevelGiftEventWinner));
        ScreenStack.Instance.OpenScreen(nameof(LevelGiftEventWinner));
        QueueBoostScreen();
        return true;
    }

    private void TellGiftEvent(string window, PopupPriority priority)
    {
        Queue(window, priority);
        ShowNextGift();
    }
}
