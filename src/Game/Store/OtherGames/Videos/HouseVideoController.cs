using System.Globalization;
using System.Numerics;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Videos about our other games, fetched from outside and shown over everything. Whoever asks for one hears how it ended.</summary>
public sealed partial class HouseVideoController : Component
{
    private const float SetupTime = 3, CloseAfter = 1, PanelTime = 1, PanelOut = -112, WidestForName = 1.775f;

    public static HouseVideoController? Instance { get; private set; }

    public static event Action? OnAdVideoCompleted, OnAdVideoFailed;

    /// <summary>The player over the whole window, and what slides in below the film.</summary>
    public SceneObject? PlayerRoot, BottomPanel;

    public ClipFilm? Film;

    /// <summary>Closes the film early.</summary>
    public SceneObject? CloseButton;

    /// <summary>The question for players who want to leave early, and what pulses after the end so that they close the video.</summary>
    public SceneObject? CloseQuestion, ClosePulse;

    public ImageView? ProgressBar, GameImage;

    public TextView? GameNameText, TimerText;

    /// <summary>Leads to the game, and draws the eye once the film has ended.</summary>
    public SceneObject? PlayNowButton;

    /// <summary>A video is up.</summary>
    public bool IsVideoShown { get; private set; }

    public HouseVideo? CurrentVideo { get; private set; }

    /// <summary>How many were seen to the end in this session.</summary>
    public int ShowCount { get; private set; }

    /// <summary>Those that have not been shown since all were shown.</summary>
    private List<HouseVideo> remainingVideos = [];

    private int showsPerSession = 2;
    private float shownFor;
    private bool isPlayerReady, isCompleted, canClose, isAway;

    private SceneObject Content => Object.Require("MainContent");

    protected override void OnCreate() => Instance = this;

    protected override void OnStart()
    {
        ReadStored();
        StartRoutine(SetUpPlayer());
    }

    /// <summary>Sets up the video player while nobody can see it.</summary>
    private IEnumerator<Wait> SetUpPlayer()
    {
        isPlayerReady = false;
        Content.LocalScale = Vector3.Zero;
        PlayerRoot!.SetActive(true);
        yield return Wait.Seconds(SetupTime);
        PlayerRoot.SetActive(false);
        Content.LocalScale = Vector3.One;
        isPlayerReady = true;
    }

    // ---- Which one ----

    public bool CanShowVideo()
    {
        // The video player is hidden until it is ready: a film would run unseen.
        if (!isPlayerReady || IsVideoShown || ShowCount >= showsPerSession) return false;
        if (remainingVideos.Count == 0) remainingVideos = Videos.FindAll(video => video.IsDownloaded);
        foreach (var video in remainingVideos) video.IsDownloaded = File.Exists(PathOf(video.VideoFile));
        remainingVideos.RemoveAll(video => !video.IsDownloaded);
        return remainingVideos.Count > 0;
    }

    /// <summary>By chance, each once; empty if there is none.</summary>
    private string TakeNextPath()
    {
        while (remainingVideos.Count > 0)
        {
            var video = Chance.Pick(remainingVideos);
            remainingVideos.Remove(video);
            if (!File.Exists(PathOf(video.VideoFile))) continue;
            CurrentVideo = video;
            return PathOf(video.VideoFile);
        }

        return "";
    }

    // ---- Showing it ----

    public void ShowVideo()
    {
        if (IsVideoShown) return;
        CurrentVideo = null;
        if (!isPlayerReady || TakeNextPath() is not { Length: > 1 } path || !Open(path))
        {
            Listeners.Call(OnAdVideoFailed);
            return;
        }

        ResetVideo();
        GameImage!.Sprite = CurrentVideo!.IconPicture;
        GameNameText!.Text = CurrentVideo.GameName;
        IsVideoShown = true;
        GamePause.Begin();
        PlayerRoot!.SetActive(true);
        if (OtherGamesBannerController.Instance != null) OtherGamesBannerController.Instance.HideTemporarily();
    }

    private bool Open(string path)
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
        isCompleted = canClose = isAway = false;
        ProgressBar!.FillAmount = 0;
        TimerText!.Text = "";
        PlayNowButton!.LocalScale = Vector3.One;
        foreach (var part in new[] { CloseButton, ClosePulse, CloseQuestion }) part!.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (!IsVideoShown) return;
        GamePause.Keep();
        if (isAway || CloseQuestion!.ActiveSelf) return;
        shownFor += Clock.RealStep;
        FitToWindow();
        Film!.Position = MathF.Min(shownFor, ClipScript.Length);
        if (shownFor >= CloseAfter && !canClose) EnableClosing();
        if (isCompleted) Pulse();
        else if (shownFor >= ClipScript.Length) OnVideoPlayFinished();
        else ShowTimeLeft();
    }

    private void FitToWindow()
    {
        var aspect = Stage.Current.View.Aspect;
        var size = aspect <= WidestForName ? MathF.Min(aspect * 0.86f / 1.3f, 1) : 1;
        GameNameText!.Object.LocalScale = new Vector3(MathF.Max(size, 0.6f));
        BottomPanel!.AnchoredPosition = new Vector2(0, PanelOut * (1 - MathF.Min(shownFor / PanelTime, 1)));
    }

    private void ShowTimeLeft()
    {
        ProgressBar!.FillAmount = shownFor / ClipScript.Length;
        var left = (int)(ClipScript.Length - shownFor);
        TimerText!.Text = left < 1 ? "" : left.ToString(CultureInfo.InvariantCulture) + (LocaleManager.Instance.IsEnglish ? " seconds remaining" : "");
    }

    private void EnableClosing()
    {
        canClose = true;
        CloseButton!.SetActive(true);
    }

    private void OnVideoPlayFinished()
    {
        isCompleted = true;
        ShowCount++;
        ProgressBar!.FillAmount = 1;
        TimerText!.Text = "";
        ClosePulse!.SetActive(true);
    }

    /// <summary>Draws the eye to two buttons: the one that closes the video, and the one that leads to the game.</summary>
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
        // The page of the game may lie over it.
        if (!IsVideoShown || !canClose || ServiceWindow.Newest != null) return;
        if (CloseQuestion!.ActiveSelf) OnKeepWatchingButtonClicked();
        else OnCloseButtonClicked();
    }

    /// <summary>Players who want to leave early are asked first.</summary>
    public void OnCloseButtonClicked()
    {
        if (isCompleted) CloseVideo();
        else CloseQuestion!.SetActive(true);
    }

    public void OnKeepWatchingButtonClicked() => CloseQuestion!.SetActive(false);

    public void OnAskCloseButtonClicked() => CloseVideo();

    public void OnDownloadButtonClicked()
    {
        if (CurrentVideo is { } video) StorePage.Open(video.StoreId);
    }

    public void CloseVideo()
    {
        if (!IsVideoShown) return;
        Listeners.Call(isCompleted ? OnAdVideoCompleted : OnAdVideoFailed);
        PlayerRoot!.SetActive(false);
        IsVideoShown = canClose = false;
        GamePause.End();
        if (OtherGamesBannerController.Instance != null) OtherGamesBannerController.Instance.UpdateVisibility();
    }

    protected override void OnPause(bool paused) => isAway = paused;

    /// <summary>The scene ends below a video.</summary>
    protected override void OnDestroy()
    {
        if (IsVideoShown) GamePause.End();
    }
}
