using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The introduction that ends on the map after the first level.</summary>
public sealed class Introduction : Component
{
    /// <summary>Settings key: 1 once the first level has been opened, 2 once the introduction has led on from it.</summary>
    internal const string FirstPlay = "Level1PlayedFirstTime";

    /// <summary>The map belongs to the introduction: new lands wait until it has ended.</summary>
    public static bool IsOnMap { get; private set; }

    public static void BeginOnMap() => IsOnMap = true;

    public static void EndOnMap() => IsOnMap = false;

    protected override void OnStart() => CallLater(nameof(SwitchOffMultiTouch), 0.5f);

    public void SwitchOffMultiTouch() => Stage.Current.Service<InputService>().MultiTouch = false;

    /// <summary>The stars have flown over the map.</summary>
    public static void FinishOnMap()
    {
        if (LevelScreen.Instance != null) LevelScreen.Instance.ResetLevel();
        Stage.Current.Service<InputService>().MultiTouch = true;
    }

    /// <summary>From the first level to the map.</summary>
    public static void GoToMap()
    {
        var screens = ScreenStack.Instance;
        var top = screens.PopScreen();
        if (top != null) top.SetActive(false);
        var panel = LevelScreen.Instance == null ? null : LevelScreen.Instance.TopPanel;
        var goals = panel == null ? null : panel.Find("Objective-Root");
        if (goals != null) goals.SetActive(true);

        var map = MapController.Instance;
        if (map != null) map.State.ShowNewestEpisode();
        BeginOnMap();
        if (Settings.GetInt(FirstPlay) != 1)
        {
            screens.OpenScreen(ScreenNames.Map);
            return;
        }

        Settings.SetInt(FirstPlay, 2);
        if (map == null) return;
        map.Object.SetActive(true);
        if (map.Object.Get<GroupAlpha>() is { } group) (group.Alpha, group.TakesTouches) = (1, true);
        map.StopRoutine(nameof(MapController.RunReturn));
        map.StartRoutine(nameof(MapController.RunReturn));
        screens.PushScreen(map.Object);
        GameUIController.Instance.PlayMenuMusic();
    }
}

/// <summary>Plays the sounds of the introduction.</summary>
public sealed class IntroductionSounds : Component
{
    public static IntroductionSounds? Instance;

    [Names(NameOf.Sound)]
    public string FlyingStars = "_intro_Episod_Star_Going",
        IceCreamGlow = "_intro_ice_cream_glow_up",
        IceBreak = "_intro_Ice_Break_full",
        MagicalSwish = "_intro_Magical_Swish_3_star",
        CloudWind = "_intro_wind_cloud",
        WindChimes = "_intro_Windchimes",
        BackgroundMusic = "_intro_Background_Music";

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
    }

    public void PlaySound(string clip) => Source.PlaySound(clip);

    public void PlayLoop(string clip)
    {
        if (!AudioManager.IsSoundOn) return;
        (Source.Clip, Source.Loop) = (clip, true);
        Source.Play();
    }

    /// <summary>Also with sound off: it may have been on when the loop began.</summary>
    public void StopLoop()
    {
        Source.Stop();
        Source.Loop = false;
    }

    /// <summary>The player's switch counts when the clip is due.</summary>
    public IEnumerator<Wait> PlaySoundAfterDelay(string clip, float delay)
    {
        yield return Wait.Seconds(delay);
        Source.PlaySound(clip);
    }

    private SoundSource Source => Object.GetOrAdd<SoundSource>();
}
