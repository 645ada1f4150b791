/*
 * Builds the rows of the developer panel that bring up gift windows on demand. Each row pairs a
 * text and a button label with an action, and many actions only open a window by its name. The
 * others first change what the game has stored, such as a setting for a gift already taken or a
 * time stamp, so that the window has something to give. These changes are made to the player's own
 * progress and stay after the window closes.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A part of the developer panel: shows gifts that players wait days for, or that nothing in the game leads to at
/// present.
/// </summary>
public sealed class GiftSection : DeveloperSection
{
    public override string Title => "Gifts";

    public override int SortOrder => 7;

    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    public override bool IsReady => UserProfile.Instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        // The levels are read when the rows are built; a 0 among them is a box that has been
        // opened.
        yield return new DeveloperLine(
            $"Boxes on levels {string.Join(',', StoredGiftEvent.Levels)}",
            "new ones",
            FirstGiftBoxes.PlaceAgain
        );
        yield return new DeveloperLine("The next box is won", "open", WinBox);
        yield return new DeveloperLine("The boxes' time", "is over", () => Open("LevelGiftEventClose"));
        yield return new DeveloperLine("The gift of a theme", "look", () => Open("LevelGiftEventScreenTheme"));
        yield return new DeveloperLine("The gift of a theme", "open", () =>
            OpenAgain(LevelGiftEventWinnerTheme.TakenKey, "LevelGiftEventWinnerTheme")
        );
        yield return new DeveloperLine("The card of the day", "show", () => Open("DailyRewards"));
        yield return new DeveloperLine("One more day away", "pass", PassDay);
        yield return new DeveloperLine("The bonus for many days", "show", () => Open("MegaBonus"));
        yield return new DeveloperLine("The wheel", SpinClock.IsPaid ? "paid" : "free", () => Open("SpinScreen"));
        yield return new DeveloperLine("What the wheel is", "show", () => Open("Spin_Help"));
        yield return new DeveloperLine("The treasure of the first episode", "open", () =>
            OpenAgain(EpisodeRewards.TakenKey(1), "coinCollectAnimation")
        );
        yield return new DeveloperLine("The treasure of a theme", "open", OpenSeasonTreasure);
        yield return new DeveloperLine("A gift at the start of a level", "open", () => Open("InGameReviewRewards"));
        // Each pass has its own kind, so each row's action keeps the one it was made with.
        foreach (var kind in (GameRewardType[])[GameRewardType.HammerPower, GameRewardType.FillTray])
            yield return new DeveloperLine($"{kind} flies to the bar", "show", () => Fly(kind));
    }

    private static SceneObject? Open(string window) => ScreenStack.Instance.OpenScreen(window);

    /// <param name="key">The setting that says that the player has had the window's gift.</param>
    private static void OpenAgain(string key, string window)
    {
        Settings.Delete(key);
        Open(window);
    }

    private static void WinBox()
    {
        // Placing can end without boxes, so the list is checked again below before its first box
        // is taken.
        if (Gifts.GiftBoxes.Count == 0)
            FirstGiftBoxes.PlaceAgain();
        if (Gifts.GiftBoxes is not [var box, ..])
            return;
        // Takes effect only while the event's clock has time left.
        Gifts.MarkLevelWon(box.Level);
        Open("LevelGiftEventWinner");
    }

    private static void PassDay()
    {
        // Moves the stored stamps back instead of the clock forward: two taps count as two days.
        // The announcement comes after, so that it sees the moved stamps.
        foreach (var key in (string[])[DailyCard.StampKey, MegaBonusManager.LaunchKey])
            UnixTime.Store(key, UnixTime.Load(key) - MegaBonusManager.SecondsOfDay);
        DailyCard.Instance.AnnounceIfDue();
    }

    private static void OpenSeasonTreasure()
    {
        // Goes before the content is put together and the window opens, as in OpenAgain.
        Settings.Delete(EpisodeRewards.SeasonTakenKey);
        EpisodeTreasureWindow.OpenWith(TreasureContent.ForSeason());
    }

    private static void Fly(GameRewardType kind)
    {
        var level = LevelScreen.Instance;
        // On the map the last level is still there, but its routines stand still.
        if (level == null || !level.Object.ActiveInTree || RewardGiver.PowerOf(kind) is not { } power)
            return;
        // The button is looked up first: if the bar has none for this power, no window is opened.
        if (level.PowerBar.ButtonOf(power.Id) is not { } button || Open("RewardsCommonPopup") is not { } window)
            return;
        var box = new LevelRewardBox(window.Require<RewardBoxWindow>());
        level.StartRoutine(box.ShowPower(kind, button, landsOnCorner: false));
    }
}
