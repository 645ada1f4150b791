using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the screen of a level, and closes it. The goals are told 0.5 s after it is shown (LevelScreen.Intro.cs), and
/// the back key and the powers answer after 7 s. The board itself is started by <see cref="Board.StartPlay"/>.
/// </summary>
public partial class LevelScreen
{
    private const float IntroDelay = 0.5f,
        GiftVideoDelay = 5,
        TouchDelay = 7;

    /// <summary>
    /// What is called later as a level opens. Closing the screen cancels all of it, or windows would open over the map.
    /// </summary>
    private static readonly string[] OpeningCalls =
    [
        nameof(AnnounceObjectives), nameof(OpenObjectives), nameof(CloseObjectives), nameof(ShowPanelsAtStart),
        nameof(FinishOpening), nameof(ShowVideoOffer), nameof(ShowBossColours), nameof(PlaceBoard),
    ];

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
        // Both are released when the player gets the board, or by the lesson.
        OrientationDetector.Instance.LockOrientation(isHard: false);
        InputController.Instance.DisableInput();
        ChooseParts();

        CallLater(nameof(AnnounceObjectives), IntroDelay);
        CallLater(nameof(ShowVideoOffer), GiftVideoDelay);
        CallLater(nameof(FinishOpening), TouchDelay);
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
        foreach (var call in OpeningCalls)
            CancelCalls(call);
        StopListening();
        WithdrawOffers();
        movesBadge.Remove();
        EndFadeOut();
        BossColourPulse.Calm();
        IsLevelRunning = HasOpened = false;
        LevelName = LevelForm = "";
        if (IsFilmed)
            ShowCreatorPanel();
        Object.RemovePart(ClosingSequence.BannerName);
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
