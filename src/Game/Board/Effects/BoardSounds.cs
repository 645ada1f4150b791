using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Plays the board's sounds, none too soon after itself.</summary>
public sealed class BoardSounds : PartOfBoard
{
    /// <summary>The sound sets loaded for this level.</summary>
    internal Dictionary<string, GameObjectSounds> ObjectSounds = [];

    /// <summary>Clips that were played already and may not be repeated until the next cascade step.</summary>
    [PerStep]
    internal List<string> doneAudios = [];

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
    internal IEnumerator<Wait> PlayClip(string? CurrentClip, float Delay = 0, bool limit = false)
    {
        if (string.IsNullOrEmpty(CurrentClip) || doneAudios.Contains(CurrentClip)) yield break;
        if (limit) doneAudios.Add(CurrentClip);
        if (!AudioManager.SoundStatus) yield break;
        if (Delay > 0) yield return Wait.Seconds(Delay);
        Object.GetOrAdd<SoundSource>().audio_playOneShot(CurrentClip);
        isStepHeard = true;
    }

    /// <summary>The clip of a match, one higher with each step of the cascade.</summary>
    internal void PlayMatchClip(int step)
    {
        var clips = GamePlaySounds.instance.MatchClips;
        StartClip(clips[Math.Clamp(step, 0, clips.Count - 1)]);
    }

    /// <summary>
    /// A collected object has reached its row: eight steps up the scale from the start of a move. What arrives together shares one.
    /// </summary>
    internal string GetObjHitSound()
    {
        const int steps = 8;
        const double together = 0.05;
        if (Stage.Current.RealTime - lastHit > together) arrivals++;
        lastHit = Stage.Current.RealTime;
        return GamePlaySounds.Rising(GamePlaySounds.instance.collectPunch, arrivals, steps);
    }

    /// <summary>A clip of a set; none when there is no such set or clip.</summary>
    internal string? getSound(string type, string name)
    {
        if (!ObjectSounds.ContainsKey(type))
        {
            Log.Info($"ERROR LOADING AUDIO RUNTIME : {type} : {name}");
            LoadSoundPrefeb(type);
        }

        return ObjectSounds.TryGetValue(type, out var set) ? set.GetSound(name) : null;
    }

    internal void LoadSoundPrefeb(string PrefebName)
    {
        if (Object.Find(PrefebName) != null) return;
        var made = Templates.Load("ObjectSound/" + PrefebName)?.Spawn(Object);
        if (made == null) return;
        made.Name = PrefebName;
        made.LocalScale = Vector3.One;
        ObjectSounds[PrefebName] = made.Require<GameObjectSounds>();
    }
}
