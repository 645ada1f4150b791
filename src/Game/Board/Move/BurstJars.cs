using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Full jars that have burst in this cascade step. A plain sweet is left in the place of each, with the same piece. It
/// needs no flight to a goal, as the jar has been collected.
/// </summary>
public sealed class BurstJars : PartOfBoard
{
    [PerStep]
    private List<SceneObject> jars = [];

    internal void Add(SceneObject jar) => jars.Add(jar);

    internal bool Contains(SceneObject piece) => jars.Contains(piece);
}
