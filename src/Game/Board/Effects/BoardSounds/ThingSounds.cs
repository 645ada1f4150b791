using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Holds the <see cref="SoundSet"/>s of the things that this level has. They are loaded as the level is laid out, so
/// that no sound comes late.
/// </summary>
public sealed class ThingSounds : BoardPart
{
    private readonly Dictionary<string, SoundSet> sets = [];

    internal int Count => sets.Count;

    internal void Load(string set)
    {
        if (sets.ContainsKey(set))
            return;
        var made = Templates.Load("ObjectSound/" + set)?.Spawn(Object);
        if (made == null)
            return;
        made.Name = set;
        made.LocalScale = Vector3.One;
        sets[set] = made.Require<SoundSet>();
    }

    /// <summary>The clip that a set has under a name; null if there is no such set or clip.</summary>
    internal string? ClipOf(string set, string name)
    {
        if (!sets.ContainsKey(set))
        {
            Log.Info($"The sounds of {set} are loaded only now, for {name}");
            Load(set);
        }

        return sets.TryGetValue(set, out var sounds) ? sounds.GetSound(name) : null;
    }
}
