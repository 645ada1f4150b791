using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The order in which the screen opens a level. From the moment it is shown: 0.5 s the objectives begin (see
/// LevelScreen.Intro.cs), 7 s the back key and the powers answer. The board itself is opened by Board.StartPlay.
/// </summary>
public partial class LevelScreen
{
    private const float IntroDelay = 0.5f, GiftVideoDelay = 5, TouchDelay = 7;

    /// <summary>Calls that must not reach a screen that has been left: they would open windows over the map.</summary>
    private static readonly string[] OpeningCalls =
    [
        nameof(AnnounceObjectives), nameof(OpenObjectives), nameof(CloseObjectives), nameof(ShowPanels),
        nameof(EnableTouchAfterGameLoads), nameof(ShowVideoOffer), nameof(ShowBossColours), nameof(PlaceBoard),
    ];

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this) Destroy(Object);
    }

    protected override void OnEnable()
    {
        if (!RunsLevels) return;
        // What the level before has left.
        Pauses.TakeAllBack();
        IsBoardIn = false;
        HideSiblings("Facebook-Sync", "Facebook-Sync-Successful");
        BlastTournamentController.OnWindowDue += OnBlastWindowDue;
        StarTournamentController.OnWindowDue += OnStarWindowDue;
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
        AdMobController.OnClipReady += OnClipReady;
        ForgetPowerOffers();
        OrientationDetector.Instance.LockOrientation(false);
        Show(Mask, !IsIntroLevel);
        if (IsIntroLevel) Show(PowerPanelBottom, false);
        InputController.Instance.DisableInput();
        CallLater(nameof(AnnounceObjectives), IntroDelay);
        if (IsRecorded)
        {
            if (PowerPanelBottom != null) PowerPanelBottom.LocalScale = default;
            if (SettingsPanel != null) SettingsPanel.LocalScale = default;
            isPauseShown = false;
        }

        UpdateLeagueBox();
        ShowGhostBox(AreGhostsShown);
        CallLater(nameof(EnableTouchAfterGameLoads), TouchDelay);
        ReadMoveOffers();
        CallLater(nameof(ShowVideoOffer), GiftVideoDelay);
    }

    protected override void OnDisable()
    {
        if (!RunsLevels) return;
        foreach (var call in OpeningCalls) CancelCalls(call);
        BlastTournamentController.OnWindowDue -= OnBlastWindowDue;
        StarTournamentController.OnWindowDue -= OnStarWindowDue;
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
        AdMobController.OnClipReady -= OnClipReady;
        ForgetPowerOffers();
        EndMovesShow();
        // Earlier, the pause button that is still leaving would flash up.
        if (Object.Find(SafeArea) is { } area) Destroy(area.Get<GroupAlpha>());
        IsLevelRunning = HasOpened = false;
        foreach (var row in ShownBossRows) Calm(row);
        LevelName = LevelForm = "";
        ShowCreatorPanel();
        Object.RemovePart("mouth watering animation");
        if (GameUIController.HasInstance) GameUIController.Instance.UICanvas.RemovePart("VictoryAnim");
    }

    /// <summary>From now on the back key, the pause button and the powers answer.</summary>
    public void EnableTouchAfterGameLoads()
    {
        EndOpening();
        StartRoutine(nameof(OfferVideosForPowers));
    }

    /// <summary>Those who make levels film them, without buttons.</summary>
    internal static bool IsRecorded => Settings.GetText("isVideoRecordEnabled", "false") == "true";

    public void ShowCreatorPanel()
    {
        if (!IsRecorded || GameUIController.Instance.UICanvas == null) return;
        GameUIController.Instance.UICanvas!.ShowPart("CreatorUI", true);
    }

    /// <summary>Offers such as "10-5,5-2": with 10 moves left a video gives 5 more.</summary>
    private void ReadMoveOffers()
    {
        // Read anew for each level: what the server has changed meanwhile counts.
        moveOffers.Clear();
        foreach (var offer in FirebaseController.Instance.Config.gameplay_watch_video_moves_condition.Split(','))
        {
            var parts = offer.Split('-');
            if (parts.Length >= 2) moveOffers.Add((parts[0].ToIntOrDefault(0), parts[1].ToIntOrDefault(0)));
        }
    }

    private void ForgetPowerOffers()
    {
        hasWatchedFreeMovesVideo = false;
        StopPulse();
        awaitedAd = null;
        StopRoutine(nameof(ExplainComboWhenFree));
        StopRoutine(nameof(OfferVideosForPowers));
        ExplainCombo(false);
        Show(PowerComboButton, false);
        Show(FreePowerButton, false);
        foreach (var id in BarPowers)
        {
            ShowPower(id, false);
            Shine(ButtonOf(id), false);
        }

        Show(ArmedPowerCard, false);
    }

    private void HideSiblings(params string[] names)
    {
        if (Object.Parent == null) return;
        foreach (var name in names) Object.Parent!.ShowPart(name, false);
    }

    private static void Calm(SceneObject row)
    {
        Tween.Stop(row, true);
        row.LocalScale = Vector3.One;
    }
}
