using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The order in which the screen opens a level. From the moment it is shown: 0.5 s the objectives begin (see
/// GamePlayUI.Intro.cs), 7 s the back key and the powers answer. The board itself is opened by GamePlay.SetGamePlay.
/// </summary>
public partial class GamePlayUI
{
    private const float IntroDelay = 0.5f, GiftVideoDelay = 5, TouchDelay = 7;

    /// <summary>Calls that must not reach a screen that has been left: they would open windows over the map.</summary>
    private static readonly string[] OpeningCalls =
    [
        nameof(ShowGameObjective), nameof(ObjectiveRootAnim), nameof(RemoveGameObjective), nameof(ShowPanel),
        nameof(EnableTouchAfterGameLoads), nameof(EnableGiftVideoButton), nameof(ShowBossObjects), nameof(SetBoardPos),
    ];

    protected override void OnCreate()
    {
        if (instance != null && instance != this) Destroy(Object);
    }

    protected override void OnEnable()
    {
        if (!RunsLevels) return;
        // What the level before has left.
        Pauses.TakeAllBack();
        HasWatchedVideoInRescue = isBoardIn = false;
        HideSiblings("Facebook-Sync", "Facebook-Sync-Successful");
        TournamentController.OnTournamentScreenStatus += TournamentController_OnTournamentScreenStatus;
        StarTournamentController.OnTournamentScreenStatus += StarTournamentController_OnTournamentScreenStatus;
        AdMobController.OnAdVideoCompleted += AdMobController_OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += AdMobController_OnAdVideoFailed;
        AdMobController.OnClipReady += OnClipReady;
        ForgetPowerOffers();
        isBossLevel = isCakeLevel = false;
        doShowTournamentRescue = true;
        isSpecialEpisode = IsMapSpecial;
        OrientationDetector.instance.LockOrientation(false);
        Show(MasKObj, !IsIntroLevel);
        if (IsIntroLevel) Show(PowerPanelBottom, false);
        InputController.instance.DisableInput();
        CallLater(nameof(ShowGameObjective), IntroDelay);
        isVideoRecordEnabled = IsRecorded;
        if (isVideoRecordEnabled)
        {
            if (PowerPanelBottom != null) PowerPanelBottom.LocalScale = default;
            if (SettingsPanel != null) SettingsPanel.LocalScale = default;
            isPauseShown = false;
        }

        CheckForLeagueEventStart();
        SetGhostCandyProgressContainerStatus(AreGhostsShown);
        CallLater(nameof(EnableTouchAfterGameLoads), TouchDelay);
        ReadMoveOffers();
        CallLater(nameof(EnableGiftVideoButton), GiftVideoDelay);
    }

    protected override void OnDisable()
    {
        if (!RunsLevels) return;
        foreach (var call in OpeningCalls) CancelCalls(call);
        TournamentController.OnTournamentScreenStatus -= TournamentController_OnTournamentScreenStatus;
        StarTournamentController.OnTournamentScreenStatus -= StarTournamentController_OnTournamentScreenStatus;
        AdMobController.OnAdVideoCompleted -= AdMobController_OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= AdMobController_OnAdVideoFailed;
        AdMobController.OnClipReady -= OnClipReady;
        ForgetPowerOffers();
        EndMovesShow();
        // Earlier, the pause button that is still leaving would flash up.
        if (Object.Find(SafeArea) is { } area) Destroy(area.Get<GroupAlpha>());
        isGamePlay = enableTouchAfterGameLoading = false;
        foreach (var row in ShownBossRows) Calm(row);
        CharacterName = levelName = levelType = "";
        isLevelLoadedFromServer = false;
        if (GameProcess.instance != null) GameProcess.instance!.isAlternateLevelLoaded = false;
        if (isVideoRecordEnabled) OnUmbrellaTopPressed();
        Object.RemovePart("mouth watering animation");
        if (GameUIController.HasInstance) GameUIController.instance.UICanvas.RemovePart("VictoryAnim");
    }

    /// <summary>From now on the back key, the pause button and the powers answer.</summary>
    public void EnableTouchAfterGameLoads()
    {
        enableTouchAfterGameLoading = true;
        StartRoutine(nameof(OfferVideosForPowers));
    }

    /// <summary>Those who make levels film them, without buttons.</summary>
    internal static bool IsRecorded => Settings.GetText("isVideoRecordEnabled", "false") == "true";

    public void OnUmbrellaTopPressed()
    {
        if (!IsRecorded || GameUIController.instance.UICanvas == null) return;
        GameUIController.instance.UICanvas!.ShowPart("CreatorUI", true);
    }

    /// <summary>Offers such as "10-5,5-2": with 10 moves left a video gives 5 more.</summary>
    private void ReadMoveOffers()
    {
        // Read anew for each level: what the server has changed meanwhile counts.
        WatchVideoMoves.Clear();
        WatchVideoMovesToAdd.Clear();
        foreach (var offer in FirebaseController.Instance.remoteConfig.gameplay_watch_video_moves_condition.Split(','))
        {
            var parts = offer.Split('-');
            if (parts.Length < 2) continue;
            WatchVideoMoves.Add(parts[0].TryParseInt(0));
            WatchVideoMovesToAdd.Add(parts[1].TryParseInt(0));
        }
    }

    private void ForgetPowerOffers()
    {
        hasWatchedFreeMovesVideo = false;
        StopPulse();
        SelectedPowerId = -1;
        awaitedAd = null;
        StopRoutine(nameof(SetPowerComboHelp));
        StopRoutine(nameof(OfferVideosForPowers));
        ExplainCombo(false);
        Show(PowerComboButton, false);
        Show(freePowerButton, false);
        foreach (var id in powerId)
        {
            ShowPower(id, false);
            Shine(ButtonOf(id), false);
        }

        Show(HelpForInGamePower, false);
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
