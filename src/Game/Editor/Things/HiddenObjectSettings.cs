namespace Pelloria.Game;

/// <summary>A hidden object in the level editor: a picture under the paper of three cells in a row.</summary>
public sealed class HiddenObjectSettings : LargeObject
{
    private const string Standing = "1";

    /// <summary><see cref="Standing"/>, or anything else for a lying one.</summary>
    public string Type = Standing;

    internal bool IsStanding => Type == Standing;

    internal override (int Row, int Column)[] Cells =>
        IsStanding ? CellShapes.RectangleShape(3, 1) : CellShapes.RectangleShape(1, 3);

    internal override void Show(LargeObjectView view)
    {
        var picture = view.PutOnCell("HiddenObj");
        if (picture != null && !IsStanding)
            picture.LocalAngle = 90;
    }
}
