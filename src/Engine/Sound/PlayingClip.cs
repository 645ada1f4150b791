namespace Pelloria.Engine;

/// <summary>
/// One clip on one source, as the game knows it: when it is stopped or paused it has ended, or stands still, from the
/// first moment on. <see cref="HeardClip"/> fades meanwhile.
/// </summary>
internal sealed class PlayingClip(
    SoundService service,
    SoundSource source,
    string clip,
    float volume,
    float delay,
    bool loop
)
{
    private readonly float length = SoundLibrary.LengthOf(clip);

    /// <summary>Seconds until it begins, and from then on until its end.</summary>
    private float left = delay;
    private bool hasStarted;

    /// <summary>The volume of its source when the clip was stopped. Later changes are for the next piece.</summary>
    private float? lastSourceVolume;

    /// <summary>None before the start, after the end, and without a sound device.</summary>
    private HeardClip? heard;

    internal SoundSource Source => source;

    internal bool Paused { get; private set; }

    internal bool Ended { get; private set; }

    /// <summary>Nothing of it is to be heard any more.</summary>
    internal bool IsGone => Ended && heard is null;

    private float Loudness => volume * (lastSourceVolume ?? source.Volume) * service.LoudnessOf(loop);

    /// <summary>The volume of its source, or of the whole game, has changed.</summary>
    internal void RefreshLoudness() => heard?.SetLoudness(Loudness);

    internal void Advance(float seconds)
    {
        if (!Paused && !Ended)
        {
            left -= seconds;
            if (left <= 0 && !hasStarted)
                Start();
            else if (left <= 0 && !loop)
                End();
        }

        // Fades need real time, and none passes while game time runs ahead.
        if (!service.Stage.IsFastForwarding)
            Fade(seconds);
    }

    internal void Start()
    {
        hasStarted = true;
        left += length;
        if (!loop)
            volume *= service.NoteStart(clip);
        if (volume <= 0)
            return;
        var loudness = Loudness * HeardClip.PresenceAtStart(loop);
        if (service.Output?.Play(clip, loudness, loop) is { } device)
            heard = new HeardClip(device, loop);
    }

    /// <summary>It has been played to its end.</summary>
    private void End()
    {
        Ended = true;
        // Its last samples may still be on their way to the ear: they are let go. If time has run ahead it is more than
        // those, and has to fade.
        if (!service.Stage.IsFastForwarding)
            heard = null;
    }

    internal void SetPaused(bool paused)
    {
        if (Paused == paused)
            return;
        Paused = paused;
        if (!paused)
            heard?.Wake();
    }

    /// <summary>The whole game stands still, or goes on.</summary>
    internal void SetGamePaused(bool paused) => heard?.SetGamePaused(paused);

    /// <summary>Ends it for the game, while what is heard of it still fades out.</summary>
    internal void Stop()
    {
        lastSourceVolume ??= source.Volume;
        Ended = true;
        if (heard is { IsResting: true })
            Cut();
    }

    /// <summary>At once: nobody will advance it any more.</summary>
    internal void Cut()
    {
        Ended = true;
        heard?.Stop();
        heard = null;
    }

    private void Fade(float seconds)
    {
        if (heard is null or { IsResting: true })
            return;
        var hasGone = heard.Fade(seconds, isWanted: !Paused && !Ended, Loudness);
        if (hasGone && Ended)
            Cut();
        else if (hasGone)
            heard.Rest();
    }
}
