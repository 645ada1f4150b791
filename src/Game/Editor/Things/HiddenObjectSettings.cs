namespace Pelloria.Game;

/// <summary>A hidden object in the level editor: a picture under the paper of three cells in a row.</summary>
public sealed class HiddenObjectSettings : LargeObject
{
    private const string Vertical = "1";

    /// <summary><see cref="Vertical"/>, or anything else for a lying one.</summary>
    public string Type = Vertical;

    internal bool IsVertical => Type == Vertical;

    internal override (int Row, int Column)[] Cells =>
        IsVertical
            ? CellShapes.RectangleShape(HiddenObjectPlaces.Length, columns: 1)
            : CellShapes.RectangleShape(rows: 1, HiddenObjectPlaces.Length);

    internal override void Show(LargeObjectView view)
    {
        var picture = view.SpawnOnCell("HiddenObj");
        if (picture != null && !IsVertical)
            picture.LocalAngle = 90;
    }
}
