using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the screen of a level, and closes it. <see cref="LevelController"/> runs the level meanwhile, and
/// <see cref="Board.StartPlay"/> starts its board.
/// </summary>
public partial class LevelScreen
{
    /// <summary>Seconds after the screen is shown.</summary>
    private const float ObjectivesAfter = 0.5f,
        VideoOfferAfter = 5,
        OpenedAfter = 7;

    /// <summary>The methods that <see cref="CallUnlessClosed"/> has been asked to call.</summary>
    private readonly HashSet<string> callsWhileOpen = [];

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
        Listen();
        // The start of play or the lesson releases both.
        OrientationDetector.Instance.LockOrientation(isHard: false);
        InputController.Instance.DisableInput();
        ChooseParts();

        CallUnlessClosed(nameof(AnnounceObjectives), ObjectivesAfter);
        CallUnlessClosed(nameof(ShowVideoOffer), VideoOfferAfter);
        CallUnlessClosed(nameof(FinishOpening), OpenedAfter);
    }

    /// <summary>
    /// Calls a method of this screen later, but not if the screen has closed by then: its windows would open over the
    /// map.
    /// </summary>
    /// <param name="delay">In seconds.</param>
    internal void CallUnlessClosed(string method, float delay)
    {
        callsWhileOpen.Add(method);
        CallLater(method, delay);
    }

    /// <summary>Shows the parts of the screen that this level needs, and hides the others.</summary>
    private void ChooseParts()
    {
        HideSyncSigns();
        Show(Mask, !IsIntroLevel);
        if (IsIntroLevel)
            Show(PowerPanelBottom, false);
        if (IsFilmed)
            HideButtons();
        UpdateLeagueBox();
        ShowGhostBox(AreGhostsShown);
    }

    protected override void OnDisable()
    {
        if (!RunsLevels)
            return;
        foreach (var method in callsWhileOpen)
            CancelCalls(method);
        StopListening();
        WithdrawOffers();
        movesBadge.Remove();
        EndFadeOut();
        BossColourPulse.Calm();
        IsLevelRunning = HasOpened = false;
        LevelName = LevelForm = "";
        if (IsFilmed)
            ShowCreatorPanel();
        Object.RemovePart(WinPraise.BannerName);
    }

    /// <summary>The back key, the pause button and the powers answer from now on.</summary>
    public void FinishOpening()
    {
        MarkOpened();
        StartRoutine(nameof(OfferVideosForPowers));
    }

    private void ForgetLastLevel()
    {
        Pauses.TakeAllBack();
        boardEntrance.Reset();
        WithdrawOffers();
        MoveOffers.Begin(FirebaseController.Instance.Config.MovesForClips);
    }

    /// <summary>
    /// No clip is offered any more, and the bar of powers is empty until the level's goals have filled it.
    /// </summary>
    private void WithdrawOffers()
    {
        awaitedClip = null;
        WithdrawCombo();
        StopRoutine(nameof(OfferVideosForPowers));
        Show(FreePowerButton, false);
        EmptyPowerBar();
    }

    private void Listen()
    {
        BlastTournamentController.OnResultKnown += OnLeagueResultKnown;
        StarTournamentController.OnResultKnown += OnLeagueResultKnown;
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
        AdMobController.OnClipReady += OnClipReady;
    }

    private void StopListening()
    {
        BlastTournamentController.OnResultKnown -= OnLeagueResultKnown;
        StarTournamentController.OnResultKnown -= OnLeagueResultKnown;
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
        AdMobController.OnClipReady -= OnClipReady;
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
