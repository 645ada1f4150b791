namespace Pelloria.Engine;

/// <summary>Plays clips. What it plays ends when it is switched off, hidden or destroyed.</summary>
public sealed class SoundSource : Component
{
    /// <summary>What <see cref="Play"/> has begun last, beside clips that are played once.</summary>
    private PlayingClip? main;
    private float volume = 1;

    /// <summary>
    /// Also while its object is still waking: windows play as they open, before a source beside or below them is awake.
    /// </summary>
    private bool CanPlay => Enabled && Object.ActiveInTree;

    private static SoundService Service => Stage.Current.Service<SoundService>();

    /// <summary>Name of the clip that <see cref="Play"/> plays. A change is heard at the next start.</summary>
    public string Clip { get; set; } = "";

    public bool Loop { get; set; }

    /// <summary>Start the clip whenever the source is shown.</summary>
    public bool AutoPlay { get; set; }

    public float Volume
    {
        get => volume;
        set
        {
            volume = Math.Clamp(value, 0, 1);
            if (IsActiveAndEnabled)
                Service.ForEach(this, voice => voice.RefreshLoudness());
        }
    }

    /// <summary>Whether anything sounds or is about to; not while paused.</summary>
    public bool IsPlaying => IsActiveAndEnabled && Service.IsPlaying(this);

    /// <summary>Plays the clip from its beginning.</summary>
    public void Play() => PlayDelayed(0);

    public void PlayDelayed(float seconds)
    {
        if (!CanPlay)
            return;
        main?.Stop();
        main = Service.Play(this, Clip, clipVolume: 1, seconds, Loop);
    }

    /// <summary>Plays a clip beside whatever sounds already.</summary>
    public void PlayOnce(string clip, float volume = 1)
    {
        if (CanPlay)
            Service.Play(this, clip, Math.Clamp(volume, 0, 1), delay: 0, loop: false);
    }

    public void Stop() => Service.ForEach(this, voice => voice.Stop());

    public void Pause() => Service.ForEach(this, voice => voice.SetPaused(true));

    public void Resume() => Service.ForEach(this, voice => voice.SetPaused(false));

    protected override void OnEnable()
    {
        if (AutoPlay)
            Play();
    }

    protected override void OnDisable() => Stop();
}
