using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Plays the sounds with which other editions of the game introduce it to new players. This edition has no such show.
/// </summary>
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
        if (Instance == null)
            Instance = this;
    }

    /// <summary>Plays one of the sounds above, wherever the introduction is.</summary>
    internal static void PlayOnce(Func<IntroductionSounds, string> clip)
    {
        if (Instance == null)
            new SceneObject("introAudio").Add<IntroductionSounds>();
        Instance!.PlaySound(clip(Instance));
    }

    public void PlaySound(string clip) => Source.PlaySound(clip);

    public void PlayLoop(string clip)
    {
        if (!AudioManager.IsSoundOn)
            return;
        (Source.Clip, Source.Loop) = (clip, true);
        Source.Play();
    }

    /// <summary>Works with the sound switched off, too: it may have been on when the loop began.</summary>
    public void StopLoop()
    {
        Source.Stop();
        Source.Loop = false;
    }

    /// <summary>Plays nothing if the sound is switched off by then.</summary>
    public IEnumerator<Wait> PlaySoundAfterDelay(string clip, float delay)
    {
        yield return Wait.Seconds(delay);
        Source.PlaySound(clip);
    }

    private SoundSource Source => Object.GetOrAdd<SoundSource>();
}
