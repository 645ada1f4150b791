using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Plays a clip when its object is shown: once, later, or again and again.</summary>
/// <remarks>
/// The first of these that is set decides: <see cref="PlaysOnce"/>, <see cref="PlayDelay"/>,
/// <see cref="RepeatDelay"/>. Without any of them the clip plays at once.
/// </remarks>
public sealed class SoundOnShow : Component
{
    /// <summary>Seconds from the end of <see cref="StartDelay"/> to the first sound of those that repeat.</summary>
    private const float FirstRepeat = 0.1f;

    [Names(NameOf.Sound)]
    public string Clip = "";

    /// <summary>The clip has no end. Not for clips that repeat with pauses.</summary>
    public bool IsLooping;

    /// <summary>
    /// Off: the clip is only made ready, for others to play. A <see cref="PlayDelay"/> plays it all the same.
    /// </summary>
    public bool PlaysWhenShown = true;

    /// <summary>The clip sounds at once, beside what the source plays already.</summary>
    public bool PlaysOnce;

    /// <summary>Seconds until the clip plays.</summary>
    public float PlayDelay;

    /// <summary>Seconds between two repeats; 0: there are none.</summary>
    public float RepeatDelay;

    /// <summary>Seconds until the repeats begin.</summary>
    public float StartDelay;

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
        var repeats = RepeatDelay > 0;
        if (repeats)
        {
            source.Loop = false;
            StartRoutine(nameof(StartRepeating), StartDelay);
        }
        else
            source.Play();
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
}
