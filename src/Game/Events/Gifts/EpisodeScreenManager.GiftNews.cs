/*
 * Turns the state of the gift event into windows queued on the map. News reaches it in two ways:
 * the GiftBoxes entry checks the controller's flags, and the controller's static events call the
 * handlers while the map listens. Both end in TellGiftEvent, while OpensWonBoxFirst skips the
 * queue and spawns the winner's window directly.
 */
namespace Pelloria.Game;

/// <summary>The gift boxes are announced, opened, and over.</summary>
public partial class EpisodeScreenManager
{
    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    private static News GiftBoxes => new(_ => Gifts.doShowStartScreen || Gifts.doShowRewardScreen || Gifts.doShowCloseScreen, map =>
    {
        // The flags are checked one by one, so several windows may be queued, the start before the
        // reward and the close.
        if (Gifts.doShowStartScreen) map.TellGiftEvent("LevelGiftEventStart", PopupPriority.RuntimeCondition);
        if (Gifts.doShowRewardScreen) map.TellGiftEvent("LevelGiftEventWinner", PopupPriority.RuntimeCondition);
        if (Gifts.doShowCloseScreen) map.TellGiftEvent("LevelGiftEventClose", PopupPriority.RuntimeCondition);
    });

    /// <summary>
    /// The events are static and outlive the map, so each joining needs a later call with false.
    /// </summary>
    private void ListenToGifts(bool listens)
    {
        if (listens)
        {
            LevelGiftEventController.OnLevelGiftEventStarted += LevelGiftEventController_OnLevelGiftEventStarted;
            LevelGiftEventController.OnLevelGiftEventCompleted += HandleOnLevelGiftEventCompleted;
            return;
        }

        LevelGiftEventController.OnLevelGiftEventStarted -= LevelGiftEventController_OnLevelGiftEventStarted;
        LevelGiftEventController.OnLevelGiftEventCompleted -= HandleOnLevelGiftEventCompleted;
    }

    public void LevelGiftEventController_OnLevelGiftEventStarted()
    {
        if (isEventLevel) return;
        InputController.instance.EnableInput();
        TellGiftEvent("LevelGiftEventStart", PopupPriority.Gift);
    }

    public void HandleOnLevelGiftEventCompleted()
    {
        // The end of an event is told only while its closing window is still due.
        if (isEventLevel || !Gifts.doShowCloseScreen) return;
        InputController.instance.DisableInputForDelay(1);
        TellGiftEvent("LevelGiftEventClose", PopupPriority.Gift);
    }

    /// <summary>Whoever hurries on opens a won box before the next level, whose own box would take its place.</summary>
    /// <returns>Whether it opens now; the level's window follows.</returns>
    internal static bool OpensWonBoxFirst()
    {
        if (!Gifts.doShowRewardScreen || IsEvent || !IsMapOnTop) return false;
        // The queued entry is dropped first, or the same window would open a second time.
        ForgetEntries(static one => one.name == nameof(LevelGiftEventWinner));
        StackManager.instance.SpawnUIScreen(nameof(LevelGiftEventWinner));
        QueueBoostScreen();
        return true;
    }

    private void TellGiftEvent(string window, PopupPriority priority)
    {
        Queue(window, priority);
        // The display of the next gift depends on the same flags, so it is refreshed with each
        // piece of news.
        CheckForGiftEventStatus();
    }
}
