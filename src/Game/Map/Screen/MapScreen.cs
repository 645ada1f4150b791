using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map as one of the game's screens: says whether the game is loaded, and answers the back key. Its buttons are in
/// other components of the same object; <see cref="MapController"/> controls the map itself.
/// </summary>
public sealed class MapScreen : Component, IWindow, ICloseHandler
{
    /// <summary>Seconds that the player's files take to be read, after which the session begins.</summary>
    private const float ReadingTime = 1;

    /// <summary>Seconds until the map is put into the stack of screens, should it not be there yet.</summary>
    private const float PushDelay = 1;

    public static MapScreen? Instance { get; private set; }

    /// <summary>All controllers of the game are awake. Parts of the map wait for that before they begin.</summary>
    public static bool IsLoaded => Instance != null && Instance.isGameLoaded;

    private bool isGameLoaded;

    /// <summary>Where new lives and coins fly to.</summary>
    public SceneObject? LifeHeader,
        CoinsImage;

    public LeagueButtons LeagueButtons => Object.Require<LeagueButtons>();

    public LevelOpener LevelOpener => Object.Require<LevelOpener>();

    public MapPlayButton PlayButton => Object.Require<MapPlayButton>();

    internal EpisodePaging Paging => Object.Require<EpisodePaging>();

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    protected override void OnEnable()
    {
        PurchaseManager.OnPurchaseCompleted += OnPurchaseCompleted;
        StartRoutine(OpenWhenLoaded());
    }

    protected override void OnDisable() => PurchaseManager.OnPurchaseCompleted -= OnPurchaseCompleted;

    private IEnumerator<Wait> OpenWhenLoaded()
    {
        while (!isGameLoaded)
            yield return Wait.Frame;
        UpdateReward.QueueIfDue();
        LeagueButtons.Refresh();
        yield return Wait.Seconds(PushDelay);
        ScreenStack.Instance.PushScreen(Object);
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    // ---- Called by whatever starts the game ----

    public void OnGameLoaded() => isGameLoaded = true;

    /// <summary>The player's files have been opened: shows what has waited for them.</summary>
    public void OnProfileRead()
    {
        Wallet.ShowBalance();
        if (LifeController.Instance != null)
            LifeController.Instance.NotifyLifeCount();
        Object.Require<MapSession>().CallLater(nameof(MapSession.StartSession), ReadingTime);
        Object.Require<ErasureOnMap>().RemindSoon();
    }

    // ---- What happens meanwhile ----

    private static void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        if (!hasSucceeded && MapController.IsMapOnTop)
            ScreenStack.Instance.ShowMessage("txt_inapp_fail", "txtPurchaseFailed");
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
        if (Object.GetInChildren<SettingsPanel>() is { IsOpen: true } panel)
            panel.PressMainButton();
        else if (UserProfile.PlayedEventName.Length > 0)
            EventExit.LeaveEvent();
        else
            MapTaps.OpenWindow(ScreenNames.QuitGame);
        return false;
    }
}
