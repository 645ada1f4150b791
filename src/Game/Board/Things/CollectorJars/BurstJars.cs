using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers the jars that were full and have burst in this cascade step. Each has become a plain sweet. If that sweet
/// is cleared in the same step, it doesn't fly to its goal: the jar has been collected already.
/// </summary>
public sealed class BurstJars : BoardPart
{
    [PerStep]
    private readonly List<SceneObject> jars = [];

    internal void Add(SceneObject jar) => jars.Add(jar);

    internal bool Contains(SceneObject piece) => jars.Contains(piece);
}
