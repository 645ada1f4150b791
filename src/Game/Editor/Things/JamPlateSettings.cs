namespace Pelloria.Game;

/// <summary>A plate of jam slices in the level editor. It covers two cells by two.</summary>
public sealed class JamPlateSettings : LargeObject
{
    internal const string DefaultSlices = "5";

    public string Slices = DefaultSlices;

    /// <summary>Numbers of the colours that it asks for: "1/4".</summary>
    public string Colours = "";

    internal override (int Row, int Column)[] Cells => CellShapes.RectangleShape(2, 2);

    internal override void Show(LargeObjectView view) => view.SpawnOnCell("jamSliceObject");
}
