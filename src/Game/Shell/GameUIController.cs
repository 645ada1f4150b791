using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What all screens share: the canvas they are put on, the loading screens, the sound and sparkle of a tap, the menu's
/// music, and leaving the game. Belongs to its scene.
/// </summary>
public partial class GameUIController : Singleton<GameUIController>
{
    /// <summary>Kinds of buttons, for their sound.</summary>
    public enum ButtonType
    {
        Blue = 0,
        Blue2 = 1,
        FacebookConnect = 2,
        MessageSetting = 3,
        Green = 4,
        Green2 = 5,
        NextMap = 6,
        Purple = 7,
        Close = 8,
        BlueCircle = 9,
        GreenCircle = 10,
        OrangeCircle = 11,
        Pink = 12,
        Red = 13,
        None = 14,
    }

    /// <summary>Screens made from templates are put below it.</summary>
    public SceneObject? UICanvas;

    public SceneObject? UICamera;

    public SceneObject? LoadingScreen, LoadingHintScreen;

    /// <summary>The menu's music.</summary>
    public SoundSource? MenuMusic;

    [Names(NameOf.Sound)]
    public string PopupSound = "", RoundButtonSound = "";

    /// <summary>Its child "None" is the sparkle that a tap leaves on its button.</summary>
    public SceneObject? ButtonParticleContainer;

    /// <summary>The pool of the board's effects. What is still seen of them goes with the board.</summary>
    public SceneObject? ParticlePool { get; private set; }

    /// <summary>Shown together with the banner.</summary>
    public SceneObject? BannerStrip;

    /// <summary>Seconds between a tap and what it does.</summary>
    public const float TapDelay = 0.2f;

    /// <summary>The panel at the right of a wide window holds windows that otherwise open by themselves.</summary>
    public bool IsSidePanelOpen { get; private set; }

    internal void NoteSidePanel(bool isOpen) => IsSidePanelOpen = isOpen;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Object == null) return;
        Object.OutlivesScenes = false;
        SceneLayers.Arrange();
        PlainLoadingScreen.CountLaunch();
    }

    protected override void OnEnable() => AudioManager.RestoreSwitches();

    // ---- Taps ----

    private const float SparkleTime = 1;

    /// <summary>The answer to a tap, the same for all kinds of buttons.</summary>
    public void OnButtonTap(Button? clickedButton)
    {
        OnButtonTap(clickedButton == null ? null : clickedButton.Object);
        var sparkle = ButtonParticleContainer == null ? null : ButtonParticleContainer.Find(nameof(ButtonType.None));
        if (sparkle == null || clickedButton == null) return;
        // A copy: it ends with the button when its window closes.
        var copy = sparkle.Copy(clickedButton.Object, active: false);
        copy.AnchoredPosition3 = new Vector3(0, 0, -0.1f);
        copy.SetActive(true);
        Destroy(copy, SparkleTime);
    }

    public void OnButtonTap(SceneObject? clickedButton)
    {
        LogTap(clickedButton);
        PlayTap();
    }

    public void PlayButtonTapSound(ButtonType buttonType)
    {
        LogTap(Stage.Current.Service<InputService>().Selected);
        if (buttonType is >= ButtonType.Close and <= ButtonType.OrangeCircle) Object.PlaySound(RoundButtonSound);
        else PlayTap();
    }

    /// <summary>Notes the tap for the report of a crash.</summary>
    public void LogTap(SceneObject? clickedButton)
    {
        if (clickedButton == null || ScreenStack.Instance.PeekScreen() is not { } top) return;
        var name = clickedButton.Name == "btn-buy" && clickedButton.Parent is { } offer ? offer.Name : clickedButton.Name;
        FirebaseController.Instance.LogForCrashReport($"{top.Name}_{name}");
    }

    private void PlayTap()
    {
        var source = Object.GetSoundSource();
        if (source != null) source.PlaySound(AudioReplaceManager.Instance.GetClipToPlay(source.Clip));
    }

    // ---- Sounds ----

    public void PlayPopupSound() => Object.PlaySound(PopupSound);

    private Routine? fading;
    private float fullVolume;

    public void PlayMenuMusic()
    {
        if (MenuMusic == null || !AudioManager.IsMusicOn) return;
        // Back before it has gone: it must not end while the map is shown.
        if (fading is { IsRunning: true })
        {
            StopRoutine(fading);
            MenuMusic.Volume = fullVolume;
        }

        if (MenuMusic.IsPlaying) return;
        MenuMusic.Clip = AudioReplaceManager.Instance.GetClipToPlay(MenuMusic.Clip);
        MenuMusic.Play();
    }

    public void FadeOutMenuMusic(float fadeTime)
    {
        if (MenuMusic == null || !MenuMusic.IsPlaying || fading is { IsRunning: true }) return;
        fullVolume = MenuMusic.Volume;
        fading = StartRoutine(FadeOut(MenuMusic, fadeTime));
    }

    private IEnumerator<Wait> FadeOut(SoundSource source, float fadeTime)
    {
        while (source != null && source.Volume > 0 && fadeTime > 0)
        {
            source.Volume = MathF.Max(source.Volume - fullVolume * Clock.Step / fadeTime, 0);
            yield return Wait.Frame;
        }

        if (source == null) yield break;
        source.Stop();
        source.Volume = fullVolume;
    }

    // ---- Loading screens ----

    /// <summary>Their fading ends with the time that was asked for.</summary>
    private const float LoadingFade = 0.25f;

    /// <summary>The loading picture hides all windows.</summary>
    internal bool IsLoading => LoadingScreen != null && LoadingScreen.ActiveSelf;

    public void ShowLoadingHintScreen(float loadTime, bool fadesIn) =>
        ShowLoading(LoadingHintScreen, loadTime, fadesIn, nameof(HideLoadingHintScreen));

    public void HideLoadingHintScreen() => HideLoading(LoadingHintScreen);

    public void ShowLoadingScreen(float loadTime, bool fadesIn) =>
        ShowLoading(LoadingScreen, loadTime, fadesIn, nameof(HideLoadingScreen));

    public void ShowLoadingScreen()
    {
        if (LoadingScreen != null) LoadingScreen.SetActive(true);
    }

    public void HideLoadingScreen() => HideLoading(LoadingScreen);

    private void ShowLoading(SceneObject? screen, float loadTime, bool fade, string hide)
    {
        if (screen == null) return;
        screen.SetActive(true);
        screen.Call("FadeInLoadScreen", fade);
        if (loadTime <= 0) return;
        CancelCalls(hide);
        CallLater(hide, loadTime - LoadingFade);
    }

    private static void HideLoading(SceneObject? screen)
    {
        if (screen != null && screen.ActiveSelf) screen.Call("FadeOutLoadScreen");
    }

    // ---- Particles ----

    public void ActivateParticleSpawner()
    {
        ParticlePool = ParticleSpawner.ParticlePoolRoot;
        ParticlePool.SetActive(true);
    }

    public void ActivateGhostParticleSpawner()
    {
        const string Name = "GhostParticleSpawner";
        if (Object.Parent is not { } above || above.Find(Name) != null || Templates.Load(Name) is not { } template) return;
        template.Spawn(above).Name = Name;
    }

    // ---- Going away and coming back ----

    private const string LastSessionKey = "LastSessionTimeStamp_spotad";

    /// <summary>The first moments bring changes of focus that are no absence.</summary>
    private const float FirstMoments = 10;

    /// <summary>Seconds away after which the game's own offers may be shown again.</summary>
    private const int OtherGamesTimeout = 120;

    private bool wasPaused;

    /// <summary>The player has not seen the maker's other games since coming back.</summary>
    public bool CanShowOtherGames { get; private set; } = true;

    public void NoteOtherGamesShown() => CanShowOtherGames = false;

    public int GetCurrentTimeStamp() => (int)UnixTime.Now;

    public void CheckAbsence()
    {
        var left = Settings.GetText(LastSessionKey, "0").ToIntOrDefault(0);
        if (GetCurrentTimeStamp() - (long)left > OtherGamesTimeout) CanShowOtherGames = true;
    }

    public void StoreLeaveTime() =>
        Settings.SetText(LastSessionKey, GetCurrentTimeStamp().ToString(CultureInfo.InvariantCulture));

    public void OnPauseChanged(bool isPaused)
    {
        if (isPaused) StoreLeaveTime();
        else CheckAbsence();
    }

    public void OnComingFromBackground() => CheckAbsence();

    protected override void OnPause(bool paused)
    {
        if (Clock.Real < FirstMoments || paused == wasPaused) return;
        wasPaused = paused;
        OnPauseChanged(paused);
    }

    public void QuitGame(float delay) => CallLater(nameof(CloseProgram), delay);

    public void CloseProgram() => DeviceScreen.Window.Close();

    public void SpawnLanguageButtonForDebugBuild()
    {
    }

    public void FadeInUIImage()
    {
    }

    public void FadeOutUIImage()
    {
    }

    public void SetNotification()
    {
    }
}
