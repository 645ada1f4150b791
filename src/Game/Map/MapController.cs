using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Controls the map, on which the player chooses a level: which levels it shows, and what it is busy with. Each time the
/// map is shown, a "return" brings back its ground and plays what the last level owes (MapController.Return.cs). Then
/// the windows that wait in the <see cref="MapQueue"/> open, one after the other.
/// <para>Each event has a component of its own beside this one, such as <see cref="GhostsOnMap"/>.</para>
/// </summary>
public sealed partial class MapController : Component
{
    private readonly MapGround ground;

    public static MapController? Instance { get; private set; }

    public MapController()
    {
        ground = new MapGround(this);
        PinGuide = new PinGuide(this);
        QueueRunner = new MapQueueRunner(this);
    }

    // ---- Its parts ----

    /// <inheritdoc cref="MapGround.Shown"/>
    public SceneObject? Ground => ground.Shown;

    /// <inheritdoc cref="MapGround.LevelButtonRoot"/>
    public SceneObject? LevelButtonRoot => ground.LevelButtonRoot;

    public PlayerPin? PlayerPin => ground.PlayerPin;

    public GiftBoxesOnMap GiftBoxes => Object.Require<GiftBoxesOnMap>();

    public NextGiftSign NextGift => Object.Require<NextGiftSign>();

    public RoundsButton RoundsButton => Object.Require<RoundsButton>();

    public SaleButtons SaleButtons => Object.Require<SaleButtons>();

    public MapSideButtons SideButtons => Object.Require<MapSideButtons>();

    internal PinGuide PinGuide { get; }

    internal MapQueueRunner QueueRunner { get; }

    [Names(NameOf.Sound)]
    public string EventTickSound = "";

    // ---- What it shows ----

    public MapState State { get; private set; } = new();

    /// <summary>The map shows the five or ten levels of a tournament in place of the road.</summary>
    public bool ShowsTournament { get; private set; }

    public bool ShowsRoad => !ShowsTournament && !State.IsSeason;

    internal bool ShowsNewestEpisode => State.EpisodeNumber == NewestEpisode;

    private static int NewestEpisode => UserProfile.Instance.Episodes.NumberOf(UserProfile.LastUnlockedLevel, "");

    internal SceneObject? LevelButtonOf(int level) => ground.LevelButtonOf(level);

    /// <summary>Looks whether the player is in the levels that a tournament brings along.</summary>
    internal void FollowPlayer() => ShowsTournament = !LevelScreen.IsOrdinaryLevel;

    /// <summary>Removes the ground at once: the next return loads its own.</summary>
    public void DropGround() => ground.Drop();

    internal void SetUpGround() => ground.SetUp();

    /// <summary>
    /// Draws the levels of a tournament or season if one is shown, and brings the player's level of a tournament into
    /// view.
    /// </summary>
    internal void ShowEventLevels()
    {
        // The player may have gone back to the road meanwhile.
        if (UserProfile.PlayedEventName.Length == 0)
            return;
        if (LevelButtonRoot == null)
            SetUpGround();
        Object.Require<EventLevelPainter>().Draw();
        if (ShowsTournament)
            Object.Require<EventMapScroll>().ScrollToPlayer();
    }

    // ---- What it is busy with ----

    internal static bool IsMapOnTop => ScreenStack.Instance.PeekScreenName() == ScreenNames.Map;

    /// <summary>No window is open or due, and nothing is left to do for the last level.</summary>
    internal bool IsAtRest
    {
        get
        {
            var hasWindow = !IsMapOnTop || MapQueue.Entries.Count > 0;
            var isReturnOver =
                !IsReturning && !Introduction.IsOnMap && State is { UnlocksLevel: false, OpensLevelWindow: false };
            return !hasWindow && isReturnOver;
        }
    }

    // ---- Its life ----

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    protected override void OnEnable() => StartRoutine(OpenWhenLoaded());

    private IEnumerator<Wait> OpenWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        GameUIController.Instance.PlayMenuMusic();
        RestartReturn();
        ScreenStack.OnScreenChanged += QueueRunner.OnScreenChanged;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        SaleButtons.CallLater(nameof(SaleButtons.UpdateOneTimeOffer), 1);
        RoundsButton.CallLater(nameof(RoundsButton.Refresh), 2);
    }

    protected override void OnDisable()
    {
        ScreenStack.OnScreenChanged -= QueueRunner.OnScreenChanged;
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        CancelCalls(nameof(ShowAdsAfterFewSeconds));
        State.ForgetWonLevel();
        Introduction.EndOnMap();
        if (Ground != null)
            Ground.SetActive(false);
    }

    // ---- Turning the window ----

    public void OnOrientationChanged(int orientation) => CallLater(nameof(FitToWindow), 0.2f);

    public void FitToWindow()
    {
        var scroll = Object.Require<EventMapScroll>();
        scroll.Stop();
        if (!ShowsTournament)
            return;
        ground.FitWidth();
        scroll.ScrollToPlayer();
        Object.Require<EventLevelPainter>().MoveRingToCurrent();
    }
}
