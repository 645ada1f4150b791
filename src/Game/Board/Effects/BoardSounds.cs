using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Plays the board's sounds, none too soon after itself.</summary>
public sealed class BoardSounds : PartOfBoard
{
    /// <summary>The sound sets loaded for this level.</summary>
    internal Dictionary<string, SoundSet> SoundSets = [];

    /// <summary>Clips that were played already and may not be repeated until the next cascade step.</summary>
    [PerStep]
    internal List<string> PlayedClips = [];

    /// <summary>How many sounds of arrival this move has had.</summary>
    [UntilNextMove]
    private int arrivals;

    private double lastHit;

    /// <summary>Something was heard since the latest match.</summary>
    private bool isStepHeard;

    internal bool IsStepHeard => isStepHeard;

    internal void BeginStep() => isStepHeard = false;

    /// <summary>Started and not waited for.</summary>
    /// <param name="limit">Keeps the clip from being heard again before the next cascade step.</param>
    internal IEnumerator<Wait> PlayClip(string? clip, float delay = 0, bool limit = false)
    {
        if (string.IsNullOrEmpty(clip) || PlayedClips.Contains(clip)) yield break;
        if (limit) PlayedClips.Add(clip);
        if (!AudioManager.IsSoundOn) yield break;
        if (delay > 0) yield return Wait.Seconds(delay);
        Object.GetOrAdd<SoundSource>().PlaySound(clip);
        isStepHeard = true;
    }

    /// <summary>The clip of a match, one higher with each step of the cascade.</summary>
    internal void PlayMatchClip(int step)
    {
        var clips = BoardClips.Instance.MatchClips;
        StartClip(clips[Math.Clamp(step, 0, clips.Count - 1)]);
    }

    /// <summary>
    /// A collected object has reached its row: eight steps up the scale from the start of a move. What arrives together shares one.
    /// </summary>
    internal string GetArrivalSound()
    {
        const int steps = 8;
        const double together = 0.05;
        if (Stage.Current.RealTime - lastHit > together) arrivals++;
        lastHit = Stage.Current.RealTime;
        return BoardClips.Rising(BoardClips.Instance.GoalHit, arrivals, steps);
    }

    /// <summary>A clip of a set; none when there is no such set or clip.</summary>
    internal string? GetSound(string type, string name)
    {
        if (!SoundSets.ContainsKey(type))
        {
            Log.Info($"ERROR LOADING AUDIO RUNTIME : {type} : {name}");
            LoadSoundSet(type);
        }

        return SoundSets.TryGetValue(type, out var set) ? set.GetSound(name) : null;
    }

    internal void LoadSoundSet(string name)
    {
        if (Object.Find(name) != null) return;
        var made = Templates.Load("ObjectSound/" + name)?.Spawn(Object);
        if (made == null) return;
        made.Name = name;
        made.LocalScale = Vector3.One;
        SoundSets[name] = made.Require<SoundSet>();
    }
}
