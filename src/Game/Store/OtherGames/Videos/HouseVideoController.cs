using System.Globalization;
using System.Numerics;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows short films about the maker's other games over the whole window, while the game below stands still. They were
/// downloaded before. Events tell whoever has asked for a film whether the player saw it to its end.
/// </summary>
public sealed partial class HouseVideoController : Component
{
    private const float SetupTime = 3;

    /// <summary>Seconds after which the player may close the film.</summary>
    private const float CloseAfter = 1;

    /// <summary>The panel with the game's name slides in from below in this time. It is as high as this.</summary>
    private const float PanelTime = 1,
        PanelHeight = 112;

    public static HouseVideoController? Instance { get; private set; }

    /// <summary>The film was seen to its end; it was left early, or there was none.</summary>
    public static event Action? OnAdVideoCompleted,
        OnAdVideoFailed;

    /// <summary>The screen with the film, over the whole window, and the panel that slides in below the film.</summary>
    public SceneObject? PlayerRoot,
        BottomPanel;

    public ClipFilm? Film;

    /// <summary>Closes the film early.</summary>
    public SceneObject? CloseButton;

    /// <summary>
    /// The question for players who want to leave early, and a second close button that pulses after the end.
    /// </summary>
    public SceneObject? CloseQuestion,
        ClosePulse;

    public ImageView? ProgressBar,
        GameImage;

    public TextView? GameNameText,
        TimerText;

    /// <summary>Leads to the game, and draws the eye once the film has ended.</summary>
    public SceneObject? PlayNowButton;

    public bool IsVideoShown { get; private set; }

    public HouseVideo? CurrentVideo { get; private set; }

    /// <summary>How many were seen to the end in this session.</summary>
    public int ShowCount { get; private set; }

    /// <summary>The videos that must be shown before any may return.</summary>
    private List<HouseVideo> remainingVideos = [];

    /// <summary>
    /// Seconds since the film has begun, without those in which the player was away or was asked about leaving.
    /// </summary>
    private float shownFor;

    private bool isScreenReady,
        isCompleted;

    /// <summary>The player has left the window of the game.</summary>
    private bool isAway;

    private bool CanClose => shownFor >= CloseAfter;

    private SceneObject Content => Object.Require("MainContent");

    protected override void OnCreate() => Instance = this;

    protected override void OnStart()
    {
        ReadStored();
        StartRoutine(SetUpScreen());
    }

    /// <summary>
    /// Activates the screen with the film for a while, invisibly, so that all its parts are ready when a film is to be
    /// shown.
    /// </summary>
    private IEnumerator<Wait> SetUpScreen()
    {
        isScreenReady = false;
        Content.LocalScale = Vector3.Zero;
        PlayerRoot!.SetActive(true);
        yield return Wait.Seconds(SetupTime);
        PlayerRoot.SetActive(false);
        Content.LocalScale = Vector3.One;
        isScreenReady = true;
    }

    // ---- Which one ----

    /// <summary>Never during <see cref="SetUpScreen"/>: the film would run unseen.</summary>
    public bool CanShowVideo() =>
        isScreenReady && !IsVideoShown && ShowCount < showsPerSession && Videos.Exists(HasFilm);

    private bool HasFilm(HouseVideo video) => video.IsDownloaded && File.Exists(PathOf(video.VideoFile));

    /// <summary>Chooses a video by chance, but none twice before all have been shown. Null if there is none.</summary>
    private HouseVideo? TakeNextVideo()
    {
        remainingVideos.RemoveAll(video => !HasFilm(video));
        if (remainingVideos.Count == 0)
            remainingVideos = Videos.FindAll(HasFilm);
        if (remainingVideos.Count == 0)
            return null;
        var next = Chance.Pick(remainingVideos);
        remainingVideos.Remove(next);
        return next;
    }

    // ---- Showing it ----

    public void ShowVideo()
    {
        if (IsVideoShown)
            return;
        CurrentVideo = isScreenReady ? TakeNextVideo() : null;
        if (CurrentVideo is null || !TryOpen(PathOf(CurrentVideo.VideoFile)))
        {
            Listeners.Call(OnAdVideoFailed);
            return;
        }

        ResetVideo();
        GameImage!.Sprite = CurrentVideo.IconPicture;
        GameNameText!.Text = CurrentVideo.GameName;
        IsVideoShown = true;
        GamePause.Begin();
        PlayerRoot!.SetActive(true);
        if (OtherGamesBannerController.Instance != null)
            OtherGamesBannerController.Instance.HideTemporarily();
    }

    /// <returns>False for a file that is damaged or cannot be read.</returns>
    private bool TryOpen(string path)
    {
        try
        {
            Film!.Open(ClipScript.Read(File.ReadAllText(path, Encoding.UTF8)));
            return true;
        }
        catch (Exception e) when (e is FormatException or IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Path.GetFileName(path)} cannot be shown: {e.Message}");
            return false;
        }
    }

    private void ResetVideo()
    {
        shownFor = 0;
        isCompleted = isAway = false;
        ProgressBar!.FillAmount = 0;
        TimerText!.Text = "";
        PlayNowButton!.LocalScale = Vector3.One;
        foreach (var part in new[] { CloseButton, ClosePulse, CloseQuestion })
            part!.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (!IsVideoShown)
            return;
        GamePause.HoldStill();
        if (isAway || CloseQuestion!.ActiveSelf)
            return;
        shownFor += Clock.RealStep;
        PlacePanel();
        Film!.Position = MathF.Min(shownFor, ClipScript.Length);
        CloseButton!.SetActive(CanClose);
        if (isCompleted)
            Pulse();
        else if (shownFor >= ClipScript.Length)
            OnVideoPlayFinished();
        else
            ShowTimeLeft();
    }

    /// <summary>Slides the panel in, and makes the game's name on it smaller in a narrow window.</summary>
    private void PlacePanel()
    {
        const float narrowest = 0.6f,
            sizeByAspect = 0.86f / 1.3f;
        GameNameText!.Object.LocalScale = new Vector3(
            Math.Clamp(Stage.Current.View.Aspect * sizeByAspect, narrowest, 1)
        );
        var hidden = 1 - MathF.Min(shownFor / PanelTime, 1);
        BottomPanel!.AnchoredPosition = new Vector2(0, -PanelHeight * hidden);
    }

    private void ShowTimeLeft()
    {
        ProgressBar!.FillAmount = shownFor / ClipScript.Length;
        var secondsLeft = (int)(ClipScript.Length - shownFor);
        var words = LocaleManager.Instance.IsEnglish ? " seconds remaining" : "";
        TimerText!.Text = secondsLeft < 1 ? "" : secondsLeft.ToString(CultureInfo.InvariantCulture) + words;
    }

    private void OnVideoPlayFinished()
    {
        isCompleted = true;
        ShowCount++;
        ProgressBar!.FillAmount = 1;
        TimerText!.Text = "";
        ClosePulse!.SetActive(true);
    }

    /// <summary>
    /// Draws the eye to two buttons: the one that closes the video, and the one that leads to the game.
    /// </summary>
    private void Pulse()
    {
        var size = 0.875f + 0.125f * MathF.Cos((shownFor - ClipScript.Length) * MathF.PI);
        ClosePulse!.LocalScale = new Vector3(size, size, 1);
        PlayNowButton!.LocalScale = new Vector3(2 - size, 2 - size, 1);
    }

    // ---- Leaving ----

    protected override void OnEnable() => Touches.BackPressed += OnEscape;

    protected override void OnDisable() => Touches.BackPressed -= OnEscape;

    private void OnEscape()
    {
        // A tap on the game has opened its page: the key is meant for that.
        var isPageOpen = ServiceWindow.Newest != null;
        if (!IsVideoShown || !CanClose || isPageOpen)
            return;
        if (CloseQuestion!.ActiveSelf)
            OnKeepWatchingButtonClicked();
        else
            OnCloseButtonClicked();
    }

    /// <summary>Players who want to leave early are asked first.</summary>
    public void OnCloseButtonClicked()
    {
        if (isCompleted)
            CloseVideo();
        else
            CloseQuestion!.SetActive(true);
    }

    public void OnKeepWatchingButtonClicked() => CloseQuestion!.SetActive(false);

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
        Listeners.Call(isCompleted ? OnAdVideoCompleted : OnAdVideoFailed);
        PlayerRoot!.SetActive(false);
        IsVideoShown = false;
        GamePause.End();
        if (OtherGamesBannerController.Instance != null)
            OtherGamesBannerController.Instance.UpdateVisibility();
    }

    protected override void OnPause(bool paused) => isAway = paused;

    /// <summary>If the scene ends while a film is shown, the next scene must not stand still.</summary>
    protected override void OnDestroy()
    {
        if (IsVideoShown)
            GamePause.End();
    }
}
