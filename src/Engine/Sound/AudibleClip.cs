namespace Pelloria.Engine;

/// <summary>
/// What the sound device plays of a clip. Music comes and goes softly, and whatever is cut off fades just long enough
/// not to click.
/// </summary>
internal sealed class AudibleClip(ISoundInstance device, bool isMusic)
{
    /// <summary>
    /// Seconds in which music begins and any clip comes back after a pause, in which music ends, and in which any other
    /// clip ends that is cut off.
    /// </summary>
    private const float FadeIn = 0.25f,
        MusicOut = 0.4f,
        ClipOut = 0.04f;

    /// <summary>How far it has faded in, 0 to 1.</summary>
    private float fadeLevel = StartFadeLevel(isMusic);

    /// <summary>It has faded out for a pause, and the device has paused it.</summary>
    internal bool IsSuspended { get; private set; }

    internal static float StartFadeLevel(bool isMusic) => isMusic ? 0 : 1;

    /// <param name="loudness">When all of it is there.</param>
    internal void SetLoudness(float loudness) => device.Volume = loudness * fadeLevel;

    /// <summary>One step of fading in or out.</summary>
    /// <param name="isWanted">The clip fades in, or stays; else it fades out.</param>
    /// <param name="loudness">When all of it is there.</param>
    /// <returns>Whether it has faded out: nothing of it is heard any more.</returns>
    internal bool Fade(float seconds, bool isWanted, float loudness)
    {
        var before = fadeLevel;
        if (isWanted)
            fadeLevel = Math.Min(fadeLevel + seconds / FadeIn, 1);
        else
            fadeLevel = Math.Max(fadeLevel - seconds / (isMusic ? MusicOut : ClipOut), 0);
        if (fadeLevel != before)
            SetLoudness(loudness);
        return fadeLevel == 0 && !isWanted;
    }

    internal void Suspend()
    {
        IsSuspended = true;
        device.Pause();
    }

    internal void Resume()
    {
        if (!IsSuspended)
            return;
        IsSuspended = false;
        device.Resume();
    }

    /// <summary>The whole game stands still, or goes on.</summary>
    internal void SetGamePaused(bool paused)
    {
        if (IsSuspended)
            return;
        if (paused)
            device.Pause();
        else
            device.Resume();
    }

    internal void Stop() => device.Stop();
}
