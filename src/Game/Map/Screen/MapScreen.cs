using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map as one of the game's screens. It fills what lies around the road each time it is shown, and answers the back
/// key. Each button has a component of its own beside this one; <see cref="MapController"/> controls the map itself.
/// </summary>
public sealed class MapScreen : Component, IWindow, IBackKeyHandler
{
    /// <summary>Seconds until the map is the screen on top, and until the play button names its level.</summary>
    private const float PushDelay = 1,
        PlayButtonDelay = 0.2f;

    /// <summary>Seconds until the session begins on a map that has just been loaded.</summary>
    private const float SessionDelay = 1;

    /// <summary>Seconds until the button of the makers' other games shows.</summary>
    private const float OtherGamesDelay = 1;

    public static MapScreen? Instance { get; private set; }

    /// <summary>All controllers of the game are awake. Parts of the map wait for that before they begin.</summary>
    public static bool IsLoaded => Instance != null && Instance.isGameLoaded;

    private bool isGameLoaded;

    /// <summary>Where new lives and coins fly to.</summary>
    public SceneObject? LifeHeader,
        CoinsImage;

    public EpisodePaging Paging => Object.Require<EpisodePaging>();

    public LeagueButtons LeagueButtons => Object.Require<LeagueButtons>();

    public LevelOpener LevelOpener => Object.Require<LevelOpener>();

    public MapPlayButton PlayButton => Object.Require<MapPlayButton>();

    private static MapController? Map => MapController.Instance;

    private static bool IsEvent => UserProfile.PlayedEventName.Length > 0;

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    protected override void OnEnable()
    {
        PurchaseManager.OnPurchaseCompleted += OnPurchaseCompleted;
        FillAgain();
    }

    protected override void OnDisable() => PurchaseManager.OnPurchaseCompleted -= OnPurchaseCompleted;

    // ---- Once, when the game is loaded ----

    /// <summary>Called by whatever starts the game.</summary>
    public void NoteGameLoaded() => isGameLoaded = true;

    /// <summary>
    /// The player's profile has been read: shows what has waited for that, and fills the map as each time it is shown.
    /// </summary>
    public void OnProfileRead()
    {
        Object.Require<MapConsent>().AskSoon();
        FillAgain();
        Object.Require<MapSession>().CallLater(nameof(MapSession.Begin), SessionDelay);
        Wallet.ShowBalance();
        if (LifeController.Instance != null)
            LifeController.Instance.NotifyLifeCount();
        if (Map != null)
        {
            Map.SideButtons.RefreshEvents();
            Map.NextGift.Refresh();
        }

        Object.Require<ErasureOnMap>().RemindSoon();
    }

    // ---- Each time the map is shown ----

    private void FillAgain()
    {
        if (!Object.ActiveInTree)
            return;
        StopRoutine(nameof(FillWhenLoaded));
        StartRoutine(nameof(FillWhenLoaded));
    }

    public IEnumerator<Wait> FillWhenLoaded()
    {
        while (!isGameLoaded)
            yield return Wait.Frame;
        if (AdRemoval.IsOwned)
            Object.Require<RemoveAdsButton>().Hide();
        UpdateReward.QueueIfDue();
        LeagueButtons.Refresh();
        if (Map != null)
            Map.SideButtons.ShowRunningEvents();

        PlayButton.ShowCrown(TrophyTournamentManager.Instance.ShownWins);
        PlayButton.CallLater(nameof(MapPlayButton.Refresh), PlayButtonDelay);
        Object.Require<OtherGamesOnMap>().CallLater(nameof(OtherGamesOnMap.Show), OtherGamesDelay);
        CallLater(nameof(PushOnStack), PushDelay);
    }

    /// <summary>Makes the map the screen on top.</summary>
    public void PushOnStack()
    {
        if (ScreenStack.HasInstance)
            ScreenStack.Instance.PushScreen(Object);
        else
            Log.Info("The screen stack is not there yet");
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    // ---- What happens meanwhile ----

    private static void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        InputController.Instance.EnableInput();
        if (!hasSucceeded && MapController.IsMapOnTop)
            ScreenStack.Instance.ShowMessage("txt_inapp_fail", "txtPurchaseFailed", isOnTop: true);
    }

    /// <summary>Shows the levels again that a level of a tournament has hidden.</summary>
    void IWindow.OnOpened()
    {
        if (Map != null && !Map.State.IsSeason && IsEvent && Map.Ground != null)
            Map.Ground.SetActive(true);
    }

    /// <summary>
    /// The map is home and never closes: back closes the buttons of its gear, leads from the levels of an event to
    /// those of the road, and from there out of the game.
    /// </summary>
    /// <returns>Always false: nothing is to be closed.</returns>
    public bool OnCloseRequested()
    {
        // Nothing goes on before the player has agreed to the terms.
        if (Object.Require<MapConsent>().IsAsking)
            return false;
        if (Object.GetBelow<SettingsPanel>() is { IsOpen: true } panel)
            panel.PressMainButton();
        else if (IsEvent)
            EventExit.LeaveEvent();
        else
            MapTaps.OpenWindow(ScreenNames.QuitConfirm);
        return false;
    }
}
