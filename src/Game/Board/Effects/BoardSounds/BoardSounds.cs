using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Plays the sounds of the board. Much happens at once there, so a clip can be kept from being heard twice in one step
/// of a cascade.
/// </summary>
public sealed class BoardSounds : BoardPart
{
    /// <summary>Clips that may not be repeated in this step.</summary>
    [PerStep]
    private readonly List<string> limitedClips = [];

    /// <summary>How many sounds of arrival this move has had. Each is higher than the one before.</summary>
    [UntilNextMove]
    private int arrivals;

    /// <summary>Real time of the latest arrival.</summary>
    private double lastArrival;

    /// <summary>
    /// Whether anything was heard since the latest match began to clear. If not, its sweets are heard as they set out.
    /// </summary>
    internal bool IsMatchHeard { get; private set; }

    internal void ResetMatchHeard() => IsMatchHeard = false;

    /// <summary>Plays a clip of that name. Nobody waits for it.</summary>
    /// <param name="oncePerStep">Keeps the clip from being heard again before the next cascade step.</param>
    internal IEnumerator<Wait> PlayClip(string? clip, float delay = 0, bool oncePerStep = false)
    {
        if (string.IsNullOrEmpty(clip) || limitedClips.Contains(clip))
            yield break;
        // Noted before its delay, or one that is asked for meanwhile would be heard as well.
        if (oncePerStep)
            limitedClips.Add(clip);
        if (!AudioManager.IsSoundOn)
            yield break;
        if (delay > 0)
            yield return Wait.Seconds(delay);
        Object.GetOrAdd<SoundSource>().PlaySound(clip);
        IsMatchHeard = true;
    }

    /// <summary>The clip of a match, one higher with each step of the cascade.</summary>
    internal void PlayMatchSound(int step)
    {
        var clips = BoardClips.Instance.MatchClips;
        PlaySound(clips[Math.Clamp(step, 0, clips.Count - 1)]);
    }

    /// <summary>
    /// A collected object has reached its row: eight steps up the scale from the start of a move. What arrives together
    /// shares one.
    /// </summary>
    internal string NextArrivalSound()
    {
        const int steps = 8;
        const double together = 0.05;
        if (Stage.Current.RealTime - lastArrival > together)
            arrivals++;
        lastArrival = Stage.Current.RealTime;
        return BoardClips.Rising(BoardClips.Instance.GoalHit, arrivals, steps);
    }
}
