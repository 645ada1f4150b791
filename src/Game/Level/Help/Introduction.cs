using Pelloria.Engine;

namespace Pelloria.Game;

#pragma warning disable CS8981 // Templates and other screens know it by this name.
/// <summary>The introduction that ends on the map after the first level.</summary>
public sealed class intro : Component
#pragma warning restore CS8981
{
    /// <summary>Settings key: 1 once the first level has been opened, 2 once the introduction has led on from it.</summary>
    internal const string FirstPlay = "Level1PlayedFirstTime";

    protected override void OnStart() => CallLater(nameof(SwitchOffMultiTouch), 0.5f);

    public void SwitchOffMultiTouch() => Stage.Current.Service<InputService>().MultiTouch = false;

    /// <summary>The stars have flown over the map.</summary>
    public static void introAnim1()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance.ResetLevel();
        Stage.Current.Service<InputService>().MultiTouch = true;
    }

    /// <summary>From the first level to the map.</summary>
    public static void introAnim()
    {
        var screens = StackManager.instance;
        var top = screens.PopScreeen();
        if (top != null) top.SetActive(false);
        var panel = GamePlayUI.instance == null ? null : GamePlayUI.instance.TopPanel;
        var goals = panel == null ? null : panel.Find("Objective-Root");
        if (goals != null) goals.SetActive(true);

        var map = EpisodeScreenManager.instance;
        if (map != null) map.EpisodeData._currentEpisodeNumber = 0;
        EpisodeScreenManager.IntroAnimationRunning = true;
        if (Settings.GetInt(FirstPlay) != 1)
        {
            screens.SpawnUIScreen(ScreenNames.EpisodeScreen);
            return;
        }

        Settings.SetInt(FirstPlay, 2);
        if (map == null) return;
        map.Object.SetActive(true);
        if (map.Object.Get<GroupAlpha>() is { } group) (group.Alpha, group.TakesTouches) = (1, true);
        map.StopRoutine(nameof(EpisodeScreenManager.StateManager));
        map.StartRoutine(nameof(EpisodeScreenManager.StateManager));
        screens.PushScreen(map.Object);
        GameUIController.instance.EnableBGSoundForUI();
    }
}

/// <summary>Plays the sounds of the introduction.</summary>
public sealed class introAudio : Component
{
    public static introAudio? instance;

    [Names(NameOf.Sound)]
    public string _intro_Episod_Star_Going = nameof(_intro_Episod_Star_Going),
        _intro_ice_cream_glow_up = nameof(_intro_ice_cream_glow_up),
        _intro_Ice_Break_full = nameof(_intro_Ice_Break_full),
        _intro_Magical_Swish_3_star = nameof(_intro_Magical_Swish_3_star),
        _intro_wind_cloud = nameof(_intro_wind_cloud),
        _intro_Windchimes = nameof(_intro_Windchimes),
        _intro_Background_Music = nameof(_intro_Background_Music);

    protected override void OnCreate()
    {
        if (instance == null) instance = this;
    }

    public void playAudioOneShot(string clip) => Source.audio_playOneShot(clip);

    public void playAudioLoop(string clip)
    {
        if (!AudioManager.SoundStatus) return;
        (Source.Clip, Source.Loop) = (clip, true);
        Source.Play();
    }

    /// <summary>Also with sound off: it may have been on when the loop began.</summary>
    public void stopAudioLoop()
    {
        Source.Stop();
        Source.Loop = false;
    }

    /// <summary>The player's switch counts when the clip is due.</summary>
    public IEnumerator<Wait> playAudioOneShotDelay(string clip, float delay)
    {
        yield return Wait.Seconds(delay);
        Source.audio_playOneShot(clip);
    }

    private SoundSource Source => Object.GetOrAdd<SoundSource>();
}
