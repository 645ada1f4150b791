using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the screen of a level, and closes it. <see cref="LevelController"/> runs the level meanwhile, and
/// <see cref="Board.StartPlay"/> starts its board.
/// </summary>
public partial class LevelScreen
{
    // Seconds after the screen is shown.
    private const float GoalsAfter = 0.5f,
        ClipOfferAfter = 5;

    /// <summary>
    /// The same until the back key, the pause button and the powers answer. By then the player has seen the goals, and
    /// the board has slid in.
    /// </summary>
    private const float OpenedAfter = 7;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
            Destroy(Object);
    }

    protected override void OnEnable()
    {
        if (!RunsLevels)
            return;
        ForgetLastLevel();
        StartListening();
        // The start of play or the lesson releases both.
        OrientationDetector.Instance.LockOrientation(isHard: false);
        InputController.Instance.DisableInput();
        ChooseParts();

        CallUnlessClosed(AnnounceGoals, GoalsAfter);
        CallUnlessClosed(ClipButtons.Show, ClipOfferAfter);
        CallUnlessClosed(FinishOpening, OpenedAfter);
    }

    protected override void OnDisable()
    {
        if (!RunsLevels)
            return;
        StopListening();
        WithdrawOffers();
        MovesBadge.Remove();
        EndFadeOut();
        BossColourPulse.Calm();
        IsLevelRunning = HasOpened = false;
        LevelName = LevelForm = "";
        if (FilmMode.IsOn)
            FilmMode.ShowCreatorPanel();
        Object.RemovePart(WinPraise.BannerName);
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

    /// <summary>Shows the parts of the screen that this level needs, and hides the others.</summary>
    private void ChooseParts()
    {
        HideSyncSigns();
        Show(Mask, !IsIntroLevel);
        if (IsIntroLevel)
            Show(PowerPanelBottom, false);
        if (FilmMode.IsOn)
            FilmMode.HideButtons(this);
        UpdateLeagueBox();
        LevelGhostBox.Update(this);
    }

    /// <summary>The back key, the pause button and the powers answer from now on.</summary>
    public void FinishOpening()
    {
        MarkOpened();
        PowerClipBadges.OfferWhenFree();
    }

    private void ForgetLastLevel()
    {
        Pauses.TakeAllBack();
        boardEntrance.Reset();
        WithdrawOffers();
        ClipButtons.Moves.Schedule.Begin(FirebaseController.Instance.Config.MovesForClips);
    }

    /// <summary>
    /// No clip is offered any more, and the bar of powers is empty until the level's goals have filled it.
    /// </summary>
    private void WithdrawOffers()
    {
        RewardedClip.Forget();
        ClipButtons.Withdraw();
        PowerClipBadges.Withdraw();
        PowerBar.Empty();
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
}
