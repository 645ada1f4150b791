using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>
/// The player closes the program during a level, and is asked whether to give it up (see
/// <see cref="ProgramClosingTests"/>). Once the level has ended, the program ends by itself.
/// </summary>
public sealed class LeavingTests : WindowPlayTest
{
    private const string Question = ScreenNames.QuitLevel;

    /// <summary>The game has closed the program's window by itself.</summary>
    private bool hasClosedWindow;

    /// <summary>"completed" or "failed", once a clip has ended.</summary>
    private string endOfClip = "";

    private void OpenMapInWindow(int level = 18)
    {
        OpenMap(level);
        DeviceScreen.Window = new ProgramWindow { Close = () => hasClosedWindow = true };
    }

    /// <summary>
    /// The game has ended by itself: its window closes, and the program asks once more whether it may end.
    /// </summary>
    private bool HasEnded() => hasClosedWindow && LevelClosing.TryClose();

    /// <param name="givesUp">At once. A player who plays on and gives up later stays in the game.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Giving_up_to_close_the_program_counts_as_a_lost_level_and_closes_it(bool givesUp)
    {
        OpenMapInWindow();
        StartLevel();
        Assert.False(LevelClosing.TryClose());
        Until(() => Top == Question);
        if (!givesUp)
        {
            Tap("btn-keep-playing");
            Until(() => Top == ScreenNames.Level && Screen.AcceptsTouches);
            Screen.OnQuitButtonPressed();
        }

        Tap("btn-quit");
        Assert.Equal(givesUp, TryWait(HasEnded, 5));
        Assert.Equal(ScreenNames.LevelFail, Top);
        StartAgain();
        UserProfile.SetCurrentLevel(18);
        Assert.Equal(18, UserProfile.LastUnlockedLevel);
        Assert.Equal(new Purse(Lives: LifeController.MaxLivesCount - 1, Tries: 1), PurseNow);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_who_has_just_given_up_in_the_pause_is_not_asked_twice(bool isCovered)
    {
        OpenMapInWindow();
        StartLevel();
        Screen.OnCloseRequested();
        Stage.Run(1);
        Tap("btn-exit");
        Assert.False(LevelClosing.TryClose());
        Until(() => ScreenStack.Instance.IsScreenOpen(Question));
        if (isCovered)
            ScreenStack.Instance.OpenScreen(ScreenNames.PurchaseSuccess);
        Stage.Run(3);
        Assert.Single(ScreenStack.Instance.OpenScreens, window => window.Name == Question);
    }

    [Theory]
    [InlineData(ScreenNames.PurchaseSuccess)]
    [InlineData("msg_internet")]
    public void The_question_is_seen_over_whatever_is_open(string window)
    {
        OpenMapInWindow();
        StartLevel();
        var over =
            window == "msg_internet"
                ? ScreenStack.Instance.ShowMessage("txt_error", window)!.Object
                : ScreenStack.Instance.OpenScreen(window)!;
        Stage.Run(1);
        Assert.False(LevelClosing.TryClose());
        Until(() => Top == Question);
        Assert.True(Window.Require<SortingGroup>().Plane > over.Require<SortingGroup>().Plane);
        Tap("btn-keep-playing");
        Until(() => Top == over.Name);
    }

    [Fact]
    public void A_player_who_wants_to_leave_while_the_last_sweets_fall_leaves_with_the_win()
    {
        OpenMapInWindow();
        StartLevel(SmallLevel.WithStarsAt(9000, 12000, 15000));
        InputController.Instance.DisableInput();
        Assert.False(LevelClosing.TryClose());
        Stage.Run(1);
        Assert.False(HasEnded());
        Play.Outcome.Win();
        Play.StartRoutine(Play.EndMove(countMove: true));
        Until(HasEnded, 10);
        StartAgain();

        // The show has brought two stars before the program ended.
        Assert.Equal(19, UserProfile.LastUnlockedLevel);
        Assert.Equal(LifeController.MaxLivesCount, Lives.LivesCount);
        Assert.Equal(2, LevelRecords.Find(18, "")!.LevelStar);
    }

    [Fact]
    public void A_player_who_wants_to_leave_before_a_lesson_has_begun_leaves_and_keeps_the_life()
    {
        OpenMapInWindow(level: 31);
        OpenLevelWindow();
        Tap("btn-play");

        // The player closes the program in the moment in which there is a level to lose. Until then it might just
        // close.
        Until(() => !LevelClosing.TryClose(), 10);
        Until(HasEnded, 10);
        StartAgain();
        Assert.Equal(31, UserProfile.LastUnlockedLevel);
        Assert.Equal(LifeController.MaxLivesCount, Lives.LivesCount);
    }

    /// <summary>During a clip the clip itself asks, however long the player thinks about it.</summary>
    [Fact]
    public void Who_stays_with_a_clip_gets_its_reward_and_plays_on()
    {
        var clip = BeginClip();
        CloseProgramByDoubleClick();
        WaitForQuestionOf(clip);
        clip.OnStay();
        Assert.False(TryWait(() => Top == Question, ClipScreen.Length + 10));
        AssertClipHasEnded("completed");
    }

    [Fact]
    public void Who_leaves_a_clip_is_asked_about_the_level()
    {
        var clip = BeginClip();
        CloseProgramByDoubleClick();
        WaitForQuestionOf(clip);
        clip.OnLeave();
        Until(() => Top == Question);
        AssertClipHasEnded("failed");
    }

    /// <param name="isAskedByClip">The player has first tried to close the clip, not the program.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_the_program_while_a_clip_asks_leaves_the_clip(bool isAskedByClip)
    {
        var clip = BeginClip();
        if (isAskedByClip)
            clip.OnClose();
        else
            CloseProgramByDoubleClick();
        WaitForQuestionOf(clip);
        Assert.False(LevelClosing.TryClose());
        Until(() => Top == Question);
        AssertClipHasEnded("failed");
    }

    /// <summary>A clip for more moves is shown in a level, and its end is noted in <see cref="endOfClip"/>.</summary>
    private ClipScreen BeginClip()
    {
        OpenMapInWindow();
        PrepareClip(isWatched: true);
        Online.Switches.ForcedClipResult = null;
        StartLevel();
        AdMobController.OnClipCompleted += () => endOfClip += "completed";
        AdMobController.OnClipFailed += () => endOfClip += "failed";
        AdMobController.Instance.ShowClip(AdMobController.AdPlacement.FreeMoves);
        Stage.Run(1);
        return ServiceWindow.Newest!.Object.Require<ClipScreen>();
    }

    /// <summary>The second click does not answer the question that the first one has brought.</summary>
    private static void CloseProgramByDoubleClick()
    {
        Assert.False(LevelClosing.TryClose());
        Assert.False(LevelClosing.TryClose());
    }

    private void WaitForQuestionOf(ClipScreen clip)
    {
        Stage.Run(12);
        Assert.True(clip.IsAsking);
    }

    private void AssertClipHasEnded(string expected)
    {
        Assert.Null(ServiceWindow.Newest);
        Stage.Run(1);
        Assert.Equal(expected, endOfClip);
        Assert.False(hasClosedWindow);
    }

    [Fact]
    public void The_help_for_clips_gives_way_to_the_question()
    {
        OpenMapInWindow();
        PrepareClip(isWatched: true);
        Record.LevelRetry = 10;
        StartLevel();
        Wallet.Spend(Wallet.Balance);
        foreach (var power in Power.All)
            OwnedPowers.SetCount(power.Id, 0);
        Screen.PowerClipBadges.OfferIfNeeded();
        Assert.True(Screen.PowerVideoHelp!.ActiveSelf);
        Assert.False(LevelClosing.TryClose());
        Until(() => Top == Question);
        Stage.Run(1);
        Stage.Service<InputService>().Back();
        Until(() => Top == ScreenNames.Level && Screen.AcceptsTouches, 5);
        Assert.False(Screen.PowerVideoHelp.ActiveSelf);
    }
}
