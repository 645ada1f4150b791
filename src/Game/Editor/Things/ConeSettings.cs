namespace Pelloria.Game;

/// <summary>A cone of ice cream in the level editor. It covers several cells.</summary>
public sealed class ConeSettings : ShapedObject
{
    /// <summary>Shapes have numbers from 1 on.</summary>
    internal const int ShapeCount = 4;

    /// <summary>Which of the flavours of its shape it has.</summary>
    public string Variation = EditorLevel.NotSet;

    internal override (int Row, int Column)[] Cells => CellShapes.ConeShape(ShapeNumber);

    internal override void Show(LargeObjectView view) =>
        view.SpawnInMiddle("cone" + new ConeLook(ShapeNumber, Variation.ToIntOrDefault(0)).PictureEnding);
}
