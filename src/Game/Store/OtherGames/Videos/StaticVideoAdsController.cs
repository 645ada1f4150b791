using System.Globalization;
using System.Numerics;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Videos about our other games, fetched from outside and shown over everything. Whoever asks for one hears how it ended.</summary>
public sealed partial class StaticVideoAdsController : Component
{
    private const float SetupTime = 3, CloseAfter = 1, PanelTime = 1, PanelOut = -112, WidestForName = 1.775f;

    public static StaticVideoAdsController? Instance;

    public static event Action? OnAdVideoCompleted, OnAdVideoFailed;

    /// <summary>The player over the whole window, and what slides in below the film.</summary>
    public SceneObject? goVideoPlayerMain, videoBottomPanel;

    public ClipFilm? thisVideoPlayer;

    /// <summary>Closes the film early.</summary>
    public SceneObject? ui_CancelButton;

    /// <summary>The question for players who want to leave early, and what pulses after the end so that they close the video.</summary>
    public SceneObject? ui_AskForClose, ui_CloseAnimation;

    public ImageView? VideoFillBar, setGameIcon;

    public TextView? setGameName, TimerText;

    /// <summary>Leads to the game, and draws the eye once the film has ended.</summary>
    public SceneObject? playNowAnimations;

    /// <summary>A video is up.</summary>
    public bool GamePauseEnable;

    public bool isWatchVideoCompleted, isEscapeEnable, isPlayerSetupDone;

    public int sessionWiseShowVideoLimit = 2, sucessfullyShowVideoCount;

    public VideoDetailsForWSA? currentActiveVideoDetails;

    /// <summary>Those that have not been shown since all were shown.</summary>
    public List<VideoDetailsForWSA> lstRemainingToDisplayVideo = [];

    private float shownFor;
    private bool isAway;

    private SceneObject Content => Object.Require("MainContent");

    protected override void OnCreate() => Instance = this;

    protected override void OnStart()
    {
        ReadStored();
        StartRoutine(StartVideoPlayer());
    }

    /// <summary>Sets up the video player while nobody can see it.</summary>
    private IEnumerator<Wait> StartVideoPlayer()
    {
        isPlayerSetupDone = false;
        Content.LocalScale = Vector3.Zero;
        goVideoPlayerMain!.SetActive(true);
        yield return Wait.Seconds(SetupTime);
        goVideoPlayerMain.SetActive(false);
        Content.LocalScale = Vector3.One;
        isPlayerSetupDone = true;
    }

    // ---- Which one ----

    public bool isVideoAviableToShow()
    {
        // The video player is hidden until it is ready: a film would run unseen.
        if (!isPlayerSetupDone || GamePauseEnable || sucessfullyShowVideoCount >= sessionWiseShowVideoLimit) return false;
        if (lstRemainingToDisplayVideo.Count == 0) lstRemainingToDisplayVideo = lstVideoDetails.FindAll(video => video.isVideoDownloaded);
        foreach (var video in lstRemainingToDisplayVideo) video.isVideoDownloaded = File.Exists(PathOf(video.VideoFile));
        lstRemainingToDisplayVideo.RemoveAll(video => !video.isVideoDownloaded);
        return lstRemainingToDisplayVideo.Count > 0;
    }

    /// <summary>By chance, each once; empty if there is none.</summary>
    private string getVideoPathForPlay()
    {
        while (lstRemainingToDisplayVideo.Count > 0)
        {
            var video = Chance.Pick(lstRemainingToDisplayVideo);
            lstRemainingToDisplayVideo.Remove(video);
            if (!File.Exists(PathOf(video.VideoFile))) continue;
            currentActiveVideoDetails = video;
            return PathOf(video.VideoFile);
        }

        return "";
    }

    // ---- Showing it ----

    public void showRewardVideoForWSA()
    {
        if (GamePauseEnable) return;
        currentActiveVideoDetails = null;
        if (!isPlayerSetupDone || getVideoPathForPlay() is not { Length: > 1 } path || !Open(path))
        {
            Listeners.Call(OnAdVideoFailed);
            return;
        }

        SetDefaultValueForVideo();
        setGameIcon!.Sprite = currentActiveVideoDetails!.gameIconImage;
        setGameName!.Text = currentActiveVideoDetails.gameName;
        GamePauseEnable = true;
        GamePause.Begin();
        goVideoPlayerMain!.SetActive(true);
        if (StaticBannerAdsController.Instance != null) StaticBannerAdsController.Instance.TemporaryDisableAds();
    }

    private bool Open(string path)
    {
        try
        {
            thisVideoPlayer!.Open(ClipScript.Read(File.ReadAllText(path, Encoding.UTF8)));
            return true;
        }
        catch (Exception e) when (e is FormatException or IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Path.GetFileName(path)} cannot be shown: {e.Message}");
            return false;
        }
    }

    private void SetDefaultValueForVideo()
    {
        shownFor = 0;
        isWatchVideoCompleted = isEscapeEnable = isAway = false;
        VideoFillBar!.FillAmount = 0;
        TimerText!.Text = "";
        playNowAnimations!.LocalScale = Vector3.One;
        foreach (var part in new[] { ui_CancelButton, ui_CloseAnimation, ui_AskForClose }) part!.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (!GamePauseEnable) return;
        GamePause.Keep();
        if (isAway || ui_AskForClose!.ActiveSelf) return;
        shownFor += Clock.RealStep;
        FitToWindow();
        thisVideoPlayer!.Position = MathF.Min(shownFor, ClipScript.Length);
        if (shownFor >= CloseAfter && !isEscapeEnable) EnableClosing();
        if (isWatchVideoCompleted) Pulse();
        else if (shownFor >= ClipScript.Length) OnVideoPlayFinished();
        else DisplayMessage();
    }

    private void FitToWindow()
    {
        var aspect = Stage.Current.View.Aspect;
        var size = aspect <= WidestForName ? MathF.Min(aspect * 0.86f / 1.3f, 1) : 1;
        setGameName!.Object.LocalScale = new Vector3(MathF.Max(size, 0.6f));
        videoBottomPanel!.AnchoredPosition = new Vector2(0, PanelOut * (1 - MathF.Min(shownFor / PanelTime, 1)));
    }

    private void DisplayMessage()
    {
        VideoFillBar!.FillAmount = shownFor / ClipScript.Length;
        var left = (int)(ClipScript.Length - shownFor);
        TimerText!.Text = left < 1 ? "" : left.ToString(CultureInfo.InvariantCulture) + (LocaleManager.instance.IsEnglish ? " seconds remaining" : "");
    }

    private void EnableClosing()
    {
        isEscapeEnable = true;
        ui_CancelButton!.SetActive(true);
    }

    private void OnVideoPlayFinished()
    {
        isWatchVideoCompleted = true;
        sucessfullyShowVideoCount++;
        VideoFillBar!.FillAmount = 1;
        TimerText!.Text = "";
        ui_CloseAnimation!.SetActive(true);
    }

    /// <summary>Draws the eye to two buttons: the one that closes the video, and the one that leads to the game.</summary>
    private void Pulse()
    {
        var size = 0.875f + 0.125f * MathF.Cos((shownFor - ClipScript.Length) * MathF.PI);
        ui_CloseAnimation!.LocalScale = new Vector3(size, size, 1);
        playNowAnimations!.LocalScale = new Vector3(2 - size, 2 - size, 1);
    }

    // ---- Leaving ----

    protected override void OnEnable() => Touches.BackPressed += OnEscape;

    protected override void OnDisable() => Touches.BackPressed -= OnEscape;

    private void OnEscape()
    {
        // The page of the game may lie over it.
        if (!GamePauseEnable || !isEscapeEnable || ServiceWindow.Newest != null) return;
        if (ui_AskForClose!.ActiveSelf) onKeepWatchButtonClicked();
        else onCloseButtonClicked();
    }

    /// <summary>Players who want to leave early are asked first.</summary>
    public void onCloseButtonClicked()
    {
        if (isWatchVideoCompleted) onWatchVideoAfterCloseButton();
        else ui_AskForClose!.SetActive(true);
    }

    public void onKeepWatchButtonClicked() => ui_AskForClose!.SetActive(false);

    public void onAskCloseButtonClicked() => onWatchVideoAfterCloseButton();

    public void onDownloadButtonClicked()
    {
        if (currentActiveVideoDetails is { } video) StorePage.Open(video.windowStoreId);
    }

    public void onWatchVideoAfterCloseButton()
    {
        if (!GamePauseEnable) return;
        Listeners.Call(isWatchVideoCompleted ? OnAdVideoCompleted : OnAdVideoFailed);
        goVideoPlayerMain!.SetActive(false);
        GamePauseEnable = isEscapeEnable = false;
        GamePause.End();
        if (StaticBannerAdsController.Instance != null) StaticBannerAdsController.Instance.TemporaryEnableAds();
    }

    protected override void OnPause(bool paused) => isAway = paused;

    /// <summary>The scene ends below a video.</summary>
    protected override void OnDestroy()
    {
        if (GamePauseEnable) GamePause.End();
    }
}
