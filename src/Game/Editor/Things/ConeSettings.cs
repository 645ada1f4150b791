namespace Pelloria.Game;

/// <summary>A cone of ice cream in the level editor. It covers several cells.</summary>
public sealed class ConeSettings : ShapedObject
{
    /// <summary>Shapes have numbers from 1 on.</summary>
    internal const int ShapeCount = ConeLook.Shapes;

    /// <summary>What holds its scoops: a wafer, a glass or a paper cup.</summary>
    public string Variation = EditorLevel.NotSet;

    internal override (int Row, int Column)[] Cells => CellShapes.ConeShape(ShapeNumber);

    internal override void Show(LargeObjectView view) =>
        view.SpawnInMiddle("cone" + new ConeLook(ShapeNumber, Variation.ToIntOrDefault(0)).PictureEnding);
}
