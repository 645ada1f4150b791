namespace Pelloria.Game;

/// <summary>
/// When the map tells the player of the gift boxes: they have come, one has been won, or their time is over.
/// </summary>
public partial class MapController
{
    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    private static News GiftBoxNews => new(_ => AreGiftBoxesNews, map => map.TellGiftBoxNews());

    private static bool AreGiftBoxesNews =>
        Gifts.ShouldShowStartScreen || Gifts.ShouldShowRewardScreen || Gifts.ShouldShowCloseScreen;

    /// <summary>The player returns to the map. Several things may have happened meanwhile.</summary>
    private void TellGiftBoxNews()
    {
        if (Gifts.ShouldShowStartScreen)
            TellGiftEvent(nameof(LevelGiftEventStart), PopupPriority.RuntimeCondition);
        if (Gifts.ShouldShowRewardScreen)
            TellGiftEvent(nameof(LevelGiftEventWinner), PopupPriority.RuntimeCondition);
        if (Gifts.ShouldShowCloseScreen)
            TellGiftEvent(nameof(LevelGiftEventClose), PopupPriority.RuntimeCondition);
    }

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

    // ---- What happens while the map is shown ----

    public void OnLevelGiftEventStarted()
    {
        if (ShowsTournament)
            return;
        InputController.Instance.EnableInput();
        TellGiftEvent(nameof(LevelGiftEventStart), PopupPriority.Gift);
    }

    public void OnLevelGiftEventEnded()
    {
        if (ShowsTournament || !Gifts.ShouldShowCloseScreen)
            return;
        InputController.Instance.DisableInputFor(1);
        TellGiftEvent(nameof(LevelGiftEventClose), PopupPriority.Gift);
    }

    /// <summary>
    /// The player goes on to the next level before the map has opened a box that was won. It opens first, for a box on
    /// the next level would take its place.
    /// </summary>
    /// <returns>Whether it opens now. The window of the next level follows by itself.</returns>
    internal static bool TryOpenWonBox()
    {
        if (!Gifts.ShouldShowRewardScreen || IsPlayerInTournament || !IsMapOnTop)
            return false;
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
