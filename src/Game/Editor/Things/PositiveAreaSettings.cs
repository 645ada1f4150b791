using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A positive area in the level editor: a rectangle in which a swap that matches three sweets leaves a special behind.
/// Matches after a fall leave none.
/// </summary>
public sealed class PositiveAreaSettings : LargeObject
{
    public string Width = EditorLevel.NotSet;
    public string Height = EditorLevel.NotSet;

    internal override (int Row, int Column)[] Cells =>
        CellShapes.RectangleShape(Height.ToIntOrDefault(0), Width.ToIntOrDefault(0));

    internal override void Show(LargeObjectView view)
    {
        foreach (var (row, column) in view.CellsInside)
        {
            var ground = view.SpawnOnCell("positive_area", row, column);
            if (ground == null)
                continue;
            // In the game it lies just above the ground of the cells. The cells of the editor would hide it there.
            foreach (var picture in ground.GetAllInChildren<SpriteView>(withInactive: true))
                picture.SortingOrder = 0;
        }
    }
}
