using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// A rocket in the level editor that lies under the paper of several cells. One that is found hurts the boss. Documents
/// and the board call them bears.
/// </summary>
public sealed class BossRocketSettings : ShapedObject
{
    public bool IsFlipped;

    internal override (int Row, int Column)[] Cells => CellShapes.Strip(ShapeNumber);

    internal override void Show(LargeObjectView view)
    {
        var shape = BearShape.Of(ShapeCode.SizeOfShape(ShapeNumber));
        // The templates call rockets hidden objects of the boss, and have a 2 for the small one.
        var picture = view.SpawnOnCell(shape.IsSmall ? "HiddenObjBoss2" : "HiddenObjBoss1");
        if (picture == null)
            return;
        var (place, angle) = IsFlipped ? shape.Turned : shape.Straight;
        picture.LocalPosition += new Vector3(place, 0);
        picture.LocalAngle = angle;
    }
}
