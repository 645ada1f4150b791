/*
 * Builds rows for a developer panel, each with a button that brings up a gift window or puts
 * stored state back so that a gift can be had again. Lines yields the rows, and their actions run
 * when pressed, mostly through Open or Again. The actions change the player's real settings and
 * event state, not a copy.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows gifts that players wait days for, or that nothing in the game leads to at present.</summary>
public sealed class GiftSection : DeveloperSection
{
    public override string Title => "Gifts";

    public override int Place => 7;

    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    public override bool IsReady => UserProfile.instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        yield return new DeveloperLine($"Boxes on levels {Gifts.GiftEventLevels}", "new ones", BeginGifts);
        yield return new DeveloperLine("The next box is won", "open", WinBox);
        // Open gives null if no window came up; the flag is then true, which leaves the closing
        // window for the map to show. If the window did open, the flag is false and it is not
        // shown twice.
        yield return new DeveloperLine("The boxes' time", "is over", () => Gifts.doShowCloseScreen = Open("LevelGiftEventClose") == null);
        yield return new DeveloperLine("The gift of a theme", "look", () => Open("LevelGiftEventScreenTheme"));
        yield return new DeveloperLine("The gift of a theme", "open", () => Again(LevelGiftEventWinnerTheme.TakenKey, "LevelGiftEventWinnerTheme"));
        yield return new DeveloperLine("The card of the day", "show", () => Open("DailyRewards"));
        yield return new DeveloperLine("One more day away", "pass", PassDay);
        yield return new DeveloperLine("The bonus for many days", "show", () => Open("MegaBonus"));
        yield return new DeveloperLine("The wheel", Spin_Timer.IsPaid ? "paid" : "free", () => Open("SpinScreen"));
        yield return new DeveloperLine("What the wheel is", "show", () => Open("Spin_Help"));
        yield return new DeveloperLine("The treasure of the first land", "open", () => Again(EpisodeCompleteRewards.TakenKey(1), "coinCollectAnimation"));
        yield return new DeveloperLine("The treasure of a theme", "open", OpenThemeTreasure);
        yield return new DeveloperLine("A gift at the start of a level", "open", () => Open("InGameReviewRewards"));
        foreach (var kind in (GameRewardType[])[GameRewardType.HammerPower, GameRewardType.FillTray])
            yield return new DeveloperLine($"{kind} flies to the bar", "show", () => Fly(kind));
    }

    private static SceneObject? Open(string window) => StackManager.instance.SpawnUIScreen(window);

    /// <summary>
    /// The key marks the gift as taken, so it must go before the window opens.
    /// </summary>
    private static void Again(string key, string window)
    {
        Settings.Delete(key);
        Open(window);
    }

    /// <summary>
    /// The running event is ended and the offline key deleted before a new event is started.
    /// </summary>
    private static void BeginGifts()
    {
        Gifts.CallOnGiftTimerComplete();
        Settings.Delete(LevelGiftEventController.OfflineKey);
        EventCredits.StartGiftEvent();
    }

    private static void WinBox()
    {
        // Without boxes an event is begun first; if the list is still empty after that, nothing is
        // won.
        if (Gifts.lstLevelGiftDetails.Count == 0) BeginGifts();
        if (Gifts.lstLevelGiftDetails is not [var box, ..]) return;
        Gifts.CheckIfGiftLevelCompleted(box.Level);
        Open("LevelGiftEventWinner");
    }

    private static void PassDay()
    {
        // Both stamps move back by one bonus duration, so the time between them stays the same:
        // with a duration of 100, stamps of 1000 and 700 become 900 and 600. The check afterwards
        // reads the moved stamps.
        foreach (var key in (string[])[MegaBonusManager.StampKey, MegaBonusManager.LaunchKey])
            UnixTime.Store(key, UnixTime.Stored(key) - MegaBonusManager.Instance.DailyBonusDuration);
        MegaBonusManager.Instance.CheckForMegaBonus();
    }

    private static void OpenThemeTreasure()
    {
        Settings.Delete(EpisodeCompleteRewards.ThemeTakenKey);
        if (Open("coinCollectAnimation") is { } window) window.Require<coinCollectAnimation>().RewardToShow = coinCollectAnimation.Theme;
    }

    private static void Fly(GameRewardType kind)
    {
        // The popup is opened last, so none is left standing when the level's screen or the
        // power's button is missing.
        if (GamePlayUI.instance == null || GamePlayUI.instance.ButtonOf((int)kind) is not { } button || Open("RewardsCommonPopup") is not { } window) return;
        GamePlayUI.instance.StartRoutine(window.Require<RewardsCommonPopup>().StartRewardsAnimationForFreePowers(kind, button, false));
    }
}
