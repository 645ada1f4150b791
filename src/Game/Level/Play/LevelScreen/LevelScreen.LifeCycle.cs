using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the screen of a level, and closes it. <see cref="LevelController"/> runs the level meanwhile, and
/// <see cref="PlayStart"/> hands its board to the player.
/// </summary>
public partial class LevelScreen
{
    // Seconds after the screen has been shown. GoalsIntro shows the goals first, and has BoardEntrance bring the board.

    private const float GoalsDelay = 0.5f;

    /// <summary>The board has slid in, and its last sweets pop up.</summary>
    private const float ClipOfferDelay = 5;

    /// <summary>The board is there: the back key, the pause button and the powers begin to answer.</summary>
    private const float OpeningDelay = 7;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
            Destroy(Object);
    }

    // ---- Opening ----

    protected override void OnEnable()
    {
        if (!RunsLevels)
            return;
        Pauses.ReleaseAll();
        BoardEntrance.Reset();
        WithdrawOffers();
        ClipButtons.Moves.Schedule.Load(FirebaseController.Instance.Config.MovesForClips);
        StartListening();

        // PlayStart unlocks the window and the input again, or the lesson with which a level begins.
        OrientationDetector.Instance.LockOrientation(isHard: false);
        InputController.Instance.DisableInput();

        ChooseParts();
        StartRoutine(ShowGoals());
        CallUnlessClosed(ClipButtons.Show, ClipOfferDelay);
        CallUnlessClosed(FinishOpening, OpeningDelay);
    }

    /// <summary>Shows the parts of the screen that this level needs, and hides the others.</summary>
    private void ChooseParts()
    {
        HideSyncSigns();
        Mask.SetShown(!IsIntroLevel);
        if (IsIntroLevel)
            PowerPanelBottom.SetShown(false);
        if (FilmMode.IsOn)
            FilmMode.HideButtons(this);
        UpdateLeagueBox();
        LevelGhostBox.Update(this);
    }

    /// <summary>
    /// The signs with which the cloud tells that it is busy, or has done its work, stand beside this screen.
    /// </summary>
    private void HideSyncSigns()
    {
        if (Object.Parent is not { } canvas)
            return;
        canvas.ShowPart("Facebook-Sync", false);
        canvas.ShowPart("Facebook-Sync-Successful", false);
    }

    private IEnumerator<Wait> ShowGoals()
    {
        yield return StartRoutine(new GoalsIntro(this).Play(GoalsDelay));
        StartRoutine(StartGift.ShowIfDue(this));
    }

    /// <summary>The back key, the pause button and the powers answer from now on.</summary>
    public void FinishOpening()
    {
        MarkOpened();
        PowerClipBadges.OfferWhenFree();
    }

    /// <summary>
    /// Calls a method after so many seconds, but not if the screen has closed by then: its windows would open over the
    /// map.
    /// </summary>
    private void CallUnlessClosed(Action call, float delay)
    {
        // A routine ends when its component is hidden.
        StartRoutine(WaitAndCall());

        IEnumerator<Wait> WaitAndCall()
        {
            yield return Wait.Seconds(delay);
            call();
        }
    }

    // ---- Closing ----

    protected override void OnDisable()
    {
        if (!RunsLevels)
            return;
        StopListening();
        WithdrawOffers();
        ClearLevel();

        MovesBadge.Remove();
        BossColourPulse.ResetSizes();
        Object.RemovePart(WinPraise.BannerName);
        Loss.EndFadeOut();
        if (FilmMode.IsOn)
            CreatorTab.Show();
    }

    // ---- Both ----

    /// <summary>
    /// No clip is offered any more, and the bar of powers is empty until the level's goals have been shown.
    /// </summary>
    private void WithdrawOffers()
    {
        RewardedClip.CancelRequest();
        ClipButtons.Withdraw();
        PowerClipBadges.Withdraw();
        PowerBar.Clear();
    }

    private void StartListening()
    {
        BlastTournamentController.OnResultKnown += OnLeagueResultKnown;
        StarTournamentController.OnResultKnown += OnLeagueResultKnown;
        RewardedClip.StartListening();
    }

    private void StopListening()
    {
        BlastTournamentController.OnResultKnown -= OnLeagueResultKnown;
        StarTournamentController.OnResultKnown -= OnLeagueResultKnown;
        RewardedClip.StopListening();
    }
}
