using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// Paints the cells of the editor's board. There are two grids: in one, each cell has its code as its tag, and in the
/// other the id of the thing that stands on it. Both get the pictures that belong to that.
/// </summary>
internal sealed class BoardPainter(EditorLevel level, CellGrid cells, CellGrid things)
{
    /// <summary>Stands among the ids of things for an empty cell.</summary>
    internal const int NoThing = 0;

    /// <summary>Gives a cell a new code, and the pictures that belong to it.</summary>
    internal void PaintCell(SceneObject cell, string code)
    {
        cell.Tag = code;
        var number = code.ToIntOrDefault(0);
        var (row, column) = CellGrid.PositionOf(cell);
        var pictures = level.BeltAngle(row, column) is { } angle
            ? CellPictures.OnBelt(number, angle)
            : CellPictures.InEditor(number);
        EditorPicture.Show(pictures, cell);
    }

    /// <summary>Puts another thing on a cell.</summary>
    internal static void PaintThing(SceneObject place, string id)
    {
        place.Tag = id;
        EditorPicture.Show(ThingPictures.InEditor(id.ToIntOrDefault(0)), place);
    }

    internal void ClearThings()
    {
        foreach (var place in things.Container.Children)
            PaintThing(place, Text(NoThing));
    }

    /// <summary>Shows on the cells what windows have changed: belts, sticks and teleports.</summary>
    internal void Repaint()
    {
        foreach (var cell in cells.Container.Children)
            PaintCell(cell, cell.Tag);
        StickPictures.Show(level.Sticks, cells);
        ShowTeleports();
    }

    internal void ShowTeleports() => TeleportNumbers.Show(level.TeleportEnds, cells);
}
