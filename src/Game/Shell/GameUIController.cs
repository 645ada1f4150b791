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
    public enum ButtonTypes
    {
        blue_button_type_1 = 0,
        blue_button_type_2 = 1,
        blue_button_type_fconnect = 2,
        blue_button_type_message_setting = 3,
        Green_button_type_1 = 4,
        green_button_type_2 = 5,
        next_map_button = 6,
        purple_button = 7,
        close_button = 8,
        Circlebutton_blue = 9,
        Circlebutton_green = 10,
        Circlebutton_orange = 11,
        Pink_button_type_1 = 12,
        Red_button_type_1 = 13,
        None = 14,
    }

    public static GameUIController instance => Instance;

    /// <summary>Screens made from templates are put below it.</summary>
    public SceneObject? UICanvas;

    public SceneObject? UICamera;

    public SceneObject? loadingScreen, loadingHintScreen;

    /// <summary>The menu's music.</summary>
    public SoundSource? UIBGSound;

    [Names(NameOf.Sound)]
    public string popupTransition = "", ButtonTapSound2 = "";

    /// <summary>Its child "None" is the sparkle that a tap leaves on its button.</summary>
    public SceneObject? ButtonParticleContainer;

    /// <summary>The pool of the board's effects. What is still seen of them goes with the board.</summary>
    public SceneObject? particleSpawnerObject;

    /// <summary>Shown together with the banner.</summary>
    public SceneObject? BannerAdSeparatorBG;

    public bool isSidePanelOpen;

    /// <summary>Seconds between a tap and what it does.</summary>
    public float OnButtonClickMethodInvokeDelay = 0.2f;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Object == null) return;
        Object.OutlivesScenes = false;
        SceneLayers.Arrange();
        Loading.CountLaunch();
    }

    protected override void OnEnable() => AudioManager.initAudioStatus();

    // ---- Taps ----

    private const float SparkleTime = 1;

    /// <summary>The answer to a tap, the same for all kinds of buttons.</summary>
    public void OnButtonTap(Button? clickedbutton, ButtonTypes buttonType, bool PlayTapSound)
    {
        OnButtonTap(clickedbutton == null ? null : clickedbutton.Object, buttonType, PlayTapSound);
        var sparkle = ButtonParticleContainer == null ? null : ButtonParticleContainer.Find(nameof(ButtonTypes.None));
        if (sparkle == null || clickedbutton == null) return;
        // A copy: it ends with the button when its window closes.
        var copy = sparkle.Copy(clickedbutton.Object, active: false);
        copy.AnchoredPosition3 = new Vector3(0, 0, -0.1f);
        copy.SetActive(true);
        Destroy(copy, SparkleTime);
    }

    public void OnButtonTap(SceneObject? clickedbutton, ButtonTypes buttonType, bool PlayTapSound)
    {
        LogCrashlyticsEvents(clickedbutton);
        if (PlayTapSound) PlayTap();
    }

    public void PlayButtonTapSound(ButtonTypes buttonType)
    {
        LogCrashlyticsEvents(Stage.Current.Service<InputService>().Selected);
        if (buttonType is >= ButtonTypes.close_button and <= ButtonTypes.Circlebutton_orange) Object.audio_playOneShot(ButtonTapSound2);
        else PlayTap();
    }

    /// <summary>Notes the tap for the report of a crash.</summary>
    public void LogCrashlyticsEvents(SceneObject? clickedbutton)
    {
        if (clickedbutton == null || StackManager.instance.PeekScreen() is not { } top) return;
        var name = clickedbutton.Name == "btn-buy" && clickedbutton.Parent is { } offer ? offer.Name : clickedbutton.Name;
        FirebaseController.Instance.LogCrashlyticsLogs($"{top.Name}_{name}");
    }

    private void PlayTap()
    {
        var source = Object.audioSource();
        if (source != null) source.audio_playOneShot(AudioReplaceManager.Instance.IsReplacedAudioAvailable(source.Clip));
    }

    // ---- Sounds ----

    public void PlayPopupSound() => Object.audio_playOneShot(popupTransition);

    private Routine? fading;
    private float fullVolume;

    public void EnableBGSoundForUI()
    {
        if (UIBGSound == null || !AudioManager.MusicStatus) return;
        // Back before it has gone: it must not end while the map is shown.
        if (fading is { IsRunning: true })
        {
            StopRoutine(fading);
            UIBGSound.Volume = fullVolume;
        }

        if (UIBGSound.IsPlaying) return;
        UIBGSound.Clip = AudioReplaceManager.Instance.IsReplacedAudioAvailable(UIBGSound.Clip);
        UIBGSound.Play();
    }

    public void DisableBGSoundForUI(float delay)
    {
        if (UIBGSound == null || !UIBGSound.IsPlaying || fading is { IsRunning: true }) return;
        fullVolume = UIBGSound.Volume;
        fading = StartRoutine(FadeOut(UIBGSound, delay));
    }

    private IEnumerator<Wait> FadeOut(SoundSource audioSource, float fadeTime)
    {
        while (audioSource != null && audioSource.Volume > 0 && fadeTime > 0)
        {
            audioSource.Volume = MathF.Max(audioSource.Volume - fullVolume * Clock.Step / fadeTime, 0);
            yield return Wait.Frame;
        }

        if (audioSource == null) yield break;
        audioSource.Stop();
        audioSource.Volume = fullVolume;
    }

    // ---- Loading screens ----

    /// <summary>Their fading ends with the time that was asked for.</summary>
    private const float LoadingFade = 0.25f;

    /// <summary>The loading picture hides all windows.</summary>
    internal bool IsLoading => loadingScreen != null && loadingScreen.ActiveSelf;

    public void showLoadingHintScreen(float loadTime, bool FadeinLoading) =>
        ShowLoading(loadingHintScreen, loadTime, FadeinLoading, nameof(HideLoadingHintScreen));

    public void HideLoadingHintScreen() => HideLoading(loadingHintScreen);

    public void ShowLoadingScreen(float loadTime, bool FadeinLoading) =>
        ShowLoading(loadingScreen, loadTime, FadeinLoading, nameof(HideLoadingScreen));

    public void ShowLoadingScreen()
    {
        if (loadingScreen != null) loadingScreen.SetActive(true);
    }

    public void HideLoadingScreen() => HideLoading(loadingScreen);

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
        particleSpawnerObject = ParticleSpawner.PartiplePoolRoot;
        particleSpawnerObject.SetActive(true);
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
    public int sessionTimeOut_spotad = 120;

    public bool SessionReset_spotad = true;

    public bool pauseCalled;

    public int GetCurrentTimeStamp() => (int)UnixTime.Now;

    public void CheckForSession()
    {
        var left = Settings.GetText(LastSessionKey, "0").TryParseInt(0);
        if (GetCurrentTimeStamp() - (long)left > sessionTimeOut_spotad) SessionReset_spotad = true;
    }

    public void OnWentBackground() =>
        Settings.SetText(LastSessionKey, GetCurrentTimeStamp().ToString(CultureInfo.InvariantCulture));

    public void CallFromPause(bool IsPaused)
    {
        if (IsPaused) OnWentBackground();
        else CheckForSession();
    }

    public void OnComingFromBackgroud() => CheckForSession();

    protected override void OnPause(bool paused)
    {
        if (Clock.Real < FirstMoments || paused == pauseCalled) return;
        pauseCalled = paused;
        CallFromPause(paused);
    }

    public void QuitGame(float delay) => CallLater(nameof(QuitThisGame), delay);

    public void QuitThisGame() => DeviceScreen.Close?.Invoke();

    public void SpawnLanguageButtonForDebugBuild()
    {
    }

    public void FadeInUIImage(float time)
    {
    }

    public void FadeOutUIImage(float time)
    {
    }

    public void SetNotification()
    {
    }
}
