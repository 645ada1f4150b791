using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows short films about the maker's other games over the whole window, while the game below stands still. Events
/// tell whoever has asked for a film whether the player saw it to its end.
/// </summary>
public sealed class HouseVideoController : Component
{
    private enum FilmState
    {
        /// <summary>The screen for films is being made ready.</summary>
        NotReady,

        /// <summary>No film is shown, but one can be.</summary>
        Ready,

        Playing,

        /// <summary>The film was seen to its end, and its last picture stays until the player closes it.</summary>
        Ended,
    }

    public static HouseVideoController? Instance { get; private set; }

    /// <summary>The player has seen the film to its end.</summary>
    public static event Action? OnAdVideoCompleted;

    /// <summary>The player has left the film early, or there was none to show.</summary>
    public static event Action? OnAdVideoFailed;

    /// <summary>The object of the <see cref="HouseVideoScreen"/>.</summary>
    public SceneObject? PlayerRoot;

    public HouseVideoView? View;

    /// <summary>This game's id in the store: films about it are left out. Empty if the list has none.</summary>
    public string OwnStoreId = "";

    /// <summary>The films that are on this device.</summary>
    public HouseVideoLibrary Library { get; private set; } = null!;

    public HouseVideo? CurrentVideo { get; private set; }

    public bool IsVideoShown => state is FilmState.Playing or FilmState.Ended;

    private HouseVideoScreen screen = null!;

    private FilmState state;

    /// <summary>
    /// Seconds since the film has begun, without those in which the player was away or was asked about leaving.
    /// </summary>
    private float elapsedTime;

    /// <summary>The player has left the window of the game.</summary>
    private bool isAway;

    protected override void OnCreate() => Instance = this;

    protected override void OnStart()
    {
        Library = new HouseVideoLibrary(this, OwnStoreId);
        Library.Open();
        screen = new HouseVideoScreen(PlayerRoot!, content: Object.Require("MainContent"));
        StartRoutine(screen.SetUp(whenReady: () => state = FilmState.Ready));
    }

    // ---- Showing a film ----

    public bool CanShowVideo() => state == FilmState.Ready && Library.HasVideoToShow;

    public void ShowVideo()
    {
        if (IsVideoShown)
            return;
        if (!TryOpenNextVideo())
        {
            Listeners.Call(OnAdVideoFailed);
            return;
        }

        elapsedTime = 0;
        isAway = false;
        state = FilmState.Playing;
        screen.Open();
    }

    private bool TryOpenNextVideo()
    {
        CurrentVideo = state == FilmState.Ready ? Library.TakeNextVideo() : null;
        return CurrentVideo is { } video && View!.TryOpen(video, Library.PathOf(video));
    }

    protected override void OnFrame()
    {
        if (!IsVideoShown)
            return;
        GamePause.KeepPaused();
        EarlyTaps.Update();
        var isFilmHeld = isAway || View!.IsAsking;
        if (isFilmHeld)
            return;

        elapsedTime += Clock.RealStepTime;
        View!.Show(elapsedTime);
        if (state == FilmState.Playing && elapsedTime >= ClipScript.Length)
        {
            state = FilmState.Ended;
            Library.CountSeen();
        }
    }

    // ---- Leaving ----

    protected override void OnEnable() => Touches.BackPressed += OnBackKey;

    protected override void OnDisable() => Touches.BackPressed -= OnBackKey;

    private void OnBackKey()
    {
        // A tap on the game has opened its page: the key is meant for that.
        var isPageOpen = ServiceWindow.Newest != null;
        if (!IsVideoShown || !HouseVideoView.CanClose(elapsedTime) || isPageOpen)
            return;
        if (View!.IsAsking)
            OnKeepWatchingButtonClicked();
        else
            OnCloseButtonClicked();
    }

    /// <summary>Players who want to leave early are asked first.</summary>
    public void OnCloseButtonClicked()
    {
        if (state == FilmState.Ended)
            CloseVideo();
        else
            View!.IsAsking = true;
    }

    public void OnKeepWatchingButtonClicked() => View!.IsAsking = false;

    public void OnAskCloseButtonClicked() => CloseVideo();

    public void OnDownloadButtonClicked()
    {
        if (CurrentVideo is { } video)
            StorePage.Open(video.StoreId);
    }

    public void CloseVideo()
    {
        if (!IsVideoShown)
            return;
        Listeners.Call(state == FilmState.Ended ? OnAdVideoCompleted : OnAdVideoFailed);
        state = FilmState.Ready;
        screen.Close();
    }

    protected override void OnPause(bool paused) => isAway = paused;

    /// <summary>If the scene ends while a film is shown, the next scene must not stand still.</summary>
    protected override void OnDestroy()
    {
        if (IsVideoShown)
            GamePause.End();
    }
}
