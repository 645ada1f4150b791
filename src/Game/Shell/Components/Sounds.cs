using Pelloria.Engine;

namespace Pelloria.Game;

// Single sounds of a template. The scene "Components" shows them at work.

/// <summary>Plays a clip when its object is shown: once, later, or again and again.</summary>
public sealed class SoundOnShow : Component
{
    private const float FirstRepeat = 0.1f;

    [Names(NameOf.Sound)]
    public string Clip = "";

    public bool IsLooping;

    /// <summary>It sounds at once, beside what the source plays already. Delays and repeats don't count then.</summary>
    public bool PlaysOnce;

    /// <summary>Seconds until it plays. If set, there are no repeats.</summary>
    public float PlayDelay;

    /// <summary>Off: the clip is only made ready, for others to play.</summary>
    public bool PlaysWhenShown = true;

    /// <summary>Seconds between two repeats; 0: there are none.</summary>
    public float RepeatDelay;

    /// <summary>Seconds until the repeats begin.</summary>
    public float StartDelay;

    private int fishJumpCount;

    protected override void OnEnable()
    {
        var source = Object.GetSoundSource();
        if (source == null || !AudioManager.IsSoundOn)
            return;
        source.Loop = IsLooping;
        if (PlaysOnce)
        {
            source.PlayOnce(Clip);
            return;
        }

        source.Clip = Clip;
        if (PlayDelay != 0)
            source.PlayDelayed(PlayDelay);
        else if (!PlaysWhenShown)
            return;
        else if (RepeatDelay <= 0)
            source.Play();
        else
        {
            source.Loop = false;
            StartRoutine(nameof(StartRepeating), StartDelay);
        }
    }

    protected override void OnDisable() => CancelCalls(nameof(Repeat));

    public IEnumerator<Wait> StartRepeating(float delay)
    {
        yield return Wait.Seconds(delay);
        CallRepeating(nameof(Repeat), FirstRepeat, RepeatDelay);
    }

    public void Repeat()
    {
        if (Object.GetSoundSource() is { } source)
            source.PlaySound(source.Clip);
    }

    /// <summary>The animation of a fish calls this for each of its two jumps; only the second is heard.</summary>
    public void PlayFishSound()
    {
        if (!AudioManager.IsSoundOn)
            return;
        fishJumpCount++;
        if (fishJumpCount % 2 == 0)
            Object.PlaySound(Clip);
    }

    /// <summary>For an animation that calls it; see <see cref="TrampolineSounds"/>.</summary>
    public void PlayTrampolineSound() { }
}

/// <summary>Clips that animations and buttons of a template play.</summary>
public sealed class CalledSounds : Component
{
    [Names(NameOf.Sound)]
    public string Clip = "",
        SecondClip = "";

    /// <summary>Off: <see cref="PlayAudioClip"/>, which animations call with the name of a clip, is silent.</summary>
    public bool PlaysCalledClips = true;

    public void PlayClip() => Object.PlaySound(Clip);

    public void PlaySecondClip() => Object.PlaySound(SecondClip);

    public void PlayAudioClip(string clip)
    {
        if (PlaysCalledClips)
            Object.PlaySound(clip);
    }
}

/// <summary>Plays the clip that its object's sound source has.</summary>
public sealed class MixerSound : Component
{
    public void PlayMixerSound()
    {
        var source = Object.GetSoundSource();
        if (source != null && AudioManager.IsSoundOn)
            source.Play();
    }
}

/// <summary>Sounds of a bottle that is shaken and bursts, called by its animations.</summary>
public sealed class SodaSounds : Component
{
    [Names(NameOf.Sound)]
    public string ShakeSound = "",
        ScaleSound = "";

    public void PlayShakeSound() => Object.PlaySound(ShakeSound);

    public void PlayScaleSound() => Object.PlaySound(ScaleSound);

    public void StartAnimation()
    {
        if (Object.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("sodaAnim");
    }
}

/// <summary>Sounds of a trampoline, called by its animations.</summary>
public sealed class TrampolineSounds : Component
{
    [Names(NameOf.Sound)]
    public string DownSound = "",
        UpSound = "";

    public void PlayDownSound() => Object.PlaySound(DownSound);

    public void PlayUpSound() => Object.PlaySound(UpSound);
}

/// <summary>Sounds of an egg from which something hatches, called by its animations.</summary>
public sealed class EggSounds : Component
{
    [Names(NameOf.Sound)]
    public string ShakingSound = "",
        AppearSound = "";

    public void PlayShakingSound() => Object.PlaySound(ShakingSound);

    public void PlayAppearSound() => Object.PlaySound(AppearSound);
}
