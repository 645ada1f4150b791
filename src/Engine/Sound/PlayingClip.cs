namespace Pelloria.Engine;

/// <summary>
/// One clip on one source. Music comes and goes softly, and whatever is cut off fades just long enough not to click;
/// for the game it has ended, or stands still, from the first moment on.
/// </summary>
internal sealed class PlayingClip(
    SoundService service,
    SoundSource source,
    string clip,
    float share,
    float delay,
    bool loop
)
{
    /// <summary>Seconds in which music comes and goes, and in which any other clip that is cut off goes.</summary>
    private const float MusicIn = 0.25f,
        MusicOut = 0.4f,
        ClipOut = 0.04f;

    private readonly float length = SoundLibrary.LengthOf(clip);

    /// <summary>Seconds until it begins, and from then on until its end.</summary>
    private float left = delay;

    /// <summary>How much of it is there, 0 to 1.</summary>
    private float presence = loop ? 0 : 1;

    /// <summary>The volume of its source when the clip was stopped. Later changes are for the next piece.</summary>
    private float? lastVolume;

    private bool started;

    /// <summary>It has been paused and has faded out by now, so the sound device stands still, too.</summary>
    private bool silenced;

    /// <summary>What the sound device plays; none before the start, after the end, and without a device.</summary>
    private ISoundInstance? heard;

    internal SoundSource Source => source;

    internal bool Paused { get; private set; }

    internal bool Ended { get; private set; }

    /// <summary>Nothing of it is to be heard any more.</summary>
    internal bool IsGone => Ended && heard is null;

    private float Loudness => share * (lastVolume ?? source.Volume) * presence * service.LoudnessOf(loop);

    internal void Refresh()
    {
        if (heard is not null)
            heard.Volume = Loudness;
    }

    internal void Advance(float seconds)
    {
        if (!Paused && !Ended)
        {
            left -= seconds;
            if (left <= 0 && !started)
                Start();
            else if (left <= 0 && !loop)
            {
                // Its last samples may still be on their way to the ear, and more than those if time has run ahead.
                Ended = true;
                if (!service.Stage.IsFastForwarding)
                    heard = null;
            }
        }

        // Fades need real time, and none passes while game time runs ahead.
        if (!service.Stage.IsFastForwarding)
            Fade(seconds);
    }

    internal void Start()
    {
        started = true;
        left += length;
        if (!loop)
            share *= service.Attenuate(clip);
        if (share > 0)
            heard = service.Output?.Play(clip, Loudness, loop);
    }

    internal void Pause(bool pause)
    {
        if (Paused == pause)
            return;
        Paused = pause;
        if (pause || !silenced)
            return;
        silenced = false;
        heard?.Resume();
    }

    /// <summary>For the time in which the whole game stands still.</summary>
    internal void Hold(bool hold)
    {
        if (silenced)
            return;
        if (hold)
            heard?.Pause();
        else
            heard?.Resume();
    }

    internal void Stop()
    {
        lastVolume ??= source.Volume;
        Ended = true;
        if (silenced)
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
        if (heard is null || silenced)
            return;
        float goal = Paused || Ended ? 0 : 1;
        if (presence != goal)
        {
            presence =
                goal > presence
                    ? Math.Min(presence + seconds / MusicIn, 1)
                    : Math.Max(presence - seconds / (loop ? MusicOut : ClipOut), 0);
            Refresh();
        }

        if (goal > 0 || presence > 0)
            return;
        if (Ended)
        {
            Cut();
            return;
        }

        silenced = true;
        heard.Pause();
    }
}
