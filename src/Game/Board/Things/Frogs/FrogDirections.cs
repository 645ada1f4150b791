using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Keeps the direction of each of the <see cref="Frogs"/>, in which it jumps on.</summary>
internal static class FrogDirections
{
    internal static readonly Offset UpLeft = new(-1, -1),
        UpRight = new(-1, 1);

    private static readonly Offset DownRight = new(1, 1),
        DownLeft = new(1, -1);

    private static readonly Offset[] All =
    [
        Offset.Down,
        Offset.Up,
        Offset.Left,
        Offset.Right,
        UpLeft,
        UpRight,
        DownRight,
        DownLeft,
    ];

    /// <summary>The text in which a frog remembers the number of its direction.</summary>
    private const string DirectionText = "dir";

    /// <summary>Its place in the list above, from 1 on.</summary>
    private static int NumberOf(Offset direction) => Array.IndexOf(All, direction) + 1;

    private static Offset DirectionOf(SceneObject frog)
    {
        var number = frog.GetNumber(DirectionText) ?? 1;
        return All[Math.Clamp(number, 1, All.Length) - 1];
    }

    /// <summary>A new frog begins in any direction.</summary>
    internal static void SetRandomDirection(SceneObject frog) =>
        frog.AddHiddenNumber(DirectionText, NumberOf(Chance.Pick(All)));

    /// <summary>
    /// A frog goes on in its direction. If the next cell there is closed, it turns to another one, but never back.
    /// </summary>
    /// <returns>Its direction from now on; null if it has to stay.</returns>
    internal static Offset? TurnToFreeCell(Cell cell, List<int> goalKinds)
    {
        var frog = cell.Piece!;
        var direction = DirectionOf(frog);
        if (CanLandOn(direction.From(cell), goalKinds))
            return direction;
        var back = direction.Opposite;
        var free = All.Where(other => other != back && CanLandOn(other.From(cell), goalKinds)).ToList();
        if (free.Count == 0)
            return null;
        var turned = Chance.Pick(free);
        frog.SetNumber(DirectionText, NumberOf(turned));
        return turned;
    }

    /// <param name="goalKinds">Kinds that a goal still asks for. A frog would swallow them.</param>
    private static bool CanLandOn(Cell? cell, List<int> goalKinds) =>
        cell is { IsPlayable: true }
        && cell.Piece != null
        && !BlocksFrogs.Has(cell.Piece.Kind())
        && !goalKinds.Contains(cell.Piece.Kind());
}
