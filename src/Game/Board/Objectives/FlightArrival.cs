using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a flying copy carries to the one who takes it in.</summary>
public sealed class FlightArrival(SceneObject? copy, SceneObject? target, Cell? cell,
    int count)
{
    public SceneObject? FlyingCopy = copy;
    public SceneObject? Target = target;

    /// <summary>The cell it came from, as it was when the flight began.</summary>
    public Cell? Cell = cell;

    public int Count = count;
}
