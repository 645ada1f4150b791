using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the objects of several cells, such as cones, over the board or the small grid of the level editor. Objects are
/// not shown as long as designers have typed only a part of their numbers, or if they lie outside the board.
/// </summary>
internal sealed class LargeObjectLayer(SceneObject container, EditorLevel level, EditorBoard board)
{
    /// <summary>
    /// Where objects lie over each other, the last ones are seen. A kind that isn't here is never shown.
    /// </summary>
    private static readonly LargeObjectKind[] BackToFront =
    [
        LargeObjectKinds.Birds,
        LargeObjectKinds.BigBombs,
        LargeObjectKinds.IceCakes,
        LargeObjectKinds.SlottedBombs,
        LargeObjectKinds.Cones,
        LargeObjectKinds.Honeycombs,
        LargeObjectKinds.BossRockets,
        LargeObjectKinds.Worms,
        LargeObjectKinds.HiddenObjects,
        LargeObjectKinds.JamPlates,
        LargeObjectKinds.PositiveAreas,
        LargeObjectKinds.BigWorms,
        LargeObjectKinds.Popsicles,
    ];

    /// <summary>Draws the objects of these kinds anew, and takes all others away.</summary>
    /// <param name="firstCell">The place of the upper left cell.</param>
    internal void Show(LargeObjectKind[] kinds, Vector2 firstCell)
    {
        foreach (var old in container.Children.ToArray())
            EngineObject.Destroy(old);

        var shownKinds = BackToFront.Where(kind => kinds.Contains(kind) && kind.IsOn(level));
        foreach (var thing in shownKinds.SelectMany(kind => kind.CompleteIn(level)))
            if (thing.Position.Row < board.Rows && thing.Position.Column < board.Columns)
                thing.Show(new LargeObjectView(thing, container, board, firstCell));
    }
}
