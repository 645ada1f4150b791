using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Plays a clip when its object is shown: once, later, or again and again.</summary>
public sealed class SoundOnShow : Component
{
    /// <summary>Seconds from <see cref="StartDelay"/> to the first sound of those that repeat.</summary>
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
        else if (PlaysWhenShown)
            PlayOrRepeat(source);
    }

    private void PlayOrRepeat(SoundSource source)
    {
        if (RepeatDelay <= 0)
        {
            source.Play();
            return;
        }

        source.Loop = false;
        StartRoutine(nameof(StartRepeating), StartDelay);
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
