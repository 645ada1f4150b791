namespace Pelloria.Engine;

/// <summary>
/// One clip on one source, as the game knows it: when it is stopped or paused it has ended, or stands still, from the
/// first moment on. What the player hears of it is a <see cref="AudibleClip"/>, which fades out meanwhile.
/// </summary>
/// <param name="clipVolume">The loudness that the game asks for, 0 to 1.</param>
/// <param name="delay">Seconds until it begins.</param>
/// <param name="loop">It is music: it begins again whenever it has ended.</param>
internal sealed class PlayingClip(
    SoundService service,
    SoundSource source,
    string clip,
    float clipVolume,
    float delay,
    bool loop
)
{
    private enum Phase
    {
        Waiting,
        Playing,
        Ended,
    }

    private Phase phase;

    /// <summary>Seconds that are left of the present phase.</summary>
    private float secondsLeft = delay;

    /// <summary>
    /// Its loudness among others: what begins in the same moment as other clips gets softer, or is not heard at all.
    /// </summary>
    private float volume = clipVolume;

    /// <summary>The volume of its source when the clip was stopped. Later changes are for the next piece.</summary>
    private float? lastSourceVolume;

    /// <summary>None before the start, once it is over or has faded out, and if it cannot be heard.</summary>
    private AudibleClip? heard;

    internal SoundSource Source => source;

    internal bool IsPaused { get; private set; }

    /// <summary>For the game. It may still be heard as it fades out.</summary>
    internal bool HasEnded => phase == Phase.Ended;

    /// <summary>It has ended, and is no longer heard either.</summary>
    internal bool IsGone => HasEnded && heard is null;

    private float Loudness => volume * (lastSourceVolume ?? source.Volume) * service.LoudnessOf(loop);

    /// <summary>The volume of its source, or of the whole game, has changed.</summary>
    internal void RefreshLoudness() => heard?.SetLoudness(Loudness);

    internal void Advance(float seconds)
    {
        if (!IsPaused && !HasEnded)
        {
            secondsLeft -= seconds;
            if (secondsLeft <= 0)
                GoToNextPhase();
        }

        // Fades need real time, and none passes while game time runs ahead.
        if (!service.Stage.IsFastForwarding)
            Fade(seconds);
    }

    private void GoToNextPhase()
    {
        if (phase == Phase.Waiting)
            Start();
        else if (!loop)
            EndByItself();
    }

    internal void Start()
    {
        phase = Phase.Playing;
        // The time that has passed since it was due counts as played.
        secondsLeft += SoundLibrary.LengthOf(clip);
        if (!loop)
            volume *= service.RecordStart(clip);
        if (volume <= 0)
            return;
        var loudness = Loudness * AudibleClip.StartFadeLevel(loop);
        if (service.Output?.Play(clip, loudness, loop) is { } device)
            heard = new AudibleClip(device, loop);
    }

    internal void SetPaused(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        if (!paused)
            heard?.Resume();
    }

    /// <summary>The whole game stands still, or goes on.</summary>
    internal void SetGamePaused(bool paused) => heard?.SetGamePaused(paused);

    // ---- Three ways to end: it is over (EndByItself), is faded out (Stop), or falls silent at once (StopNow) ----

    private void EndByItself()
    {
        phase = Phase.Ended;
        // Its last samples and its echo may still be heard, and end by themselves. If time has run ahead it is more
        // than those, and has to fade.
        if (!service.Stage.IsFastForwarding)
            heard = null;
    }

    /// <summary>Ends it for the game, and lets it fade out.</summary>
    internal void Stop()
    {
        lastSourceVolume ??= source.Volume;
        phase = Phase.Ended;
        // It has faded out for a pause already.
        if (heard is { IsSuspended: true })
            StopNow();
    }

    /// <summary>Ends it without fading out, as it was inaudible already or nobody will advance it any more.</summary>
    internal void StopNow()
    {
        phase = Phase.Ended;
        heard?.Stop();
        heard = null;
    }

    private void Fade(float seconds)
    {
        if (heard is null or { IsSuspended: true })
            return;
        var isSilentNow = heard.Fade(seconds, isWanted: !IsPaused && !HasEnded, Loudness);
        if (!isSilentNow)
            return;
        if (HasEnded)
            StopNow();
        else
            heard.Suspend();
    }
}
