using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The sounds of the board: clips of the bank (<see cref="GamePlaySounds"/>), and sets of clips for one kind of object,
/// which are loaded once a level.
/// </summary>
public partial class GamePlay
{
    /// <summary>The sound sets loaded for this level.</summary>
    public Dictionary<string, GameObjectSounds> ObjectSounds = [];

    /// <summary>Clips that were played already and may not be repeated until the next cascade step.</summary>
    [PerStep]
    public List<string> doneAudios = [];

    /// <summary>How many sounds of arrival this move has had.</summary>
    [UntilNextMove]
    public int arrivals;

    private double lastHit;

    /// <summary>Something was heard since the latest match.</summary>
    private bool isStepHeard;

    /// <summary>Started and not waited for.</summary>
    /// <param name="limit">Keeps the clip from being heard again before the next cascade step.</param>
    public IEnumerator<Wait> PlayClip(string? CurrentClip, float Delay = 0, bool limit = false)
    {
        if (string.IsNullOrEmpty(CurrentClip) || doneAudios.Contains(CurrentClip)) yield break;
        if (limit) doneAudios.Add(CurrentClip);
        if (!AudioManager.SoundStatus) yield break;
        if (Delay > 0) yield return Wait.Seconds(Delay);
        Object.GetOrAdd<SoundSource>().audio_playOneShot(CurrentClip);
        isStepHeard = true;
    }

    /// <summary>The clip of a match, one higher with each step of the cascade.</summary>
    private void PlayMatchClip(int step)
    {
        var clips = GamePlaySounds.instance.MatchClips;
        StartClip(clips[Math.Clamp(step, 0, clips.Count - 1)]);
    }

    /// <summary>A clip of a set; none when there is no such set or clip.</summary>
    public string? getSound(string type, string name)
    {
        if (!ObjectSounds.ContainsKey(type))
        {
            Log.Info($"ERROR LOADING AUDIO RUNTIME : {type} : {name}");
            LoadSoundPrefeb(type);
        }

        return ObjectSounds.TryGetValue(type, out var set) ? set.GetSound(name) : null;
    }

    public void LoadSoundPrefeb(string PrefebName)
    {
        if (Object.Find(PrefebName) != null) return;
        var made = Templates.Load("ObjectSound/" + PrefebName)?.Spawn(Object);
        if (made == null) return;
        made.Name = PrefebName;
        made.LocalScale = Vector3.One;
        ObjectSounds[PrefebName] = made.Require<GameObjectSounds>();
    }

    /// <summary>
    /// A collected object has reached its row: eight steps up the scale from the start of a move. What arrives together shares one.
    /// </summary>
    public string GetObjHitSound()
    {
        const int steps = 8;
        const double together = 0.05;
        if (Stage.Current.RealTime - lastHit > together) arrivals++;
        lastHit = Stage.Current.RealTime;
        return GamePlaySounds.Rising(GamePlaySounds.instance.collectPunch, arrivals, steps);
    }
}
