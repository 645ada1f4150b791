using System.Numerics;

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
}

// ---- In a level ----

public abstract partial class EditorLevel
{
    public bool HasHiddenObjects;
    public readonly List<HiddenObjectSettings> HiddenObjects = ListOf<HiddenObjectSettings>(LargeObjectsOfKind);
}

// ---- In documents ----

internal sealed partial class LargeObjectKind
{
    internal static readonly LargeObjectKind HiddenObjects = Make(
        "hiddenObjBlock",
        level => ref level.HasHiddenObjects,
        level => level.HiddenObjects,
        isWhole: true,
        [new("hiddenObjBlockType", hidden => ref hidden.Type, IsKey: false)]
    );
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void Show(HiddenObjectSettings hidden, Vector2 upperLeft)
    {
        var picture = PutOnCell("HiddenObj", upperLeft);
        if (picture != null && !hidden.IsStanding)
            picture.LocalAngle = 90;
    }

    private void HiddenObjectWindow()
    {
        if (Toggle(5, 0, "HiddenObj", ref HasHiddenObjects, width: 90))
        {
            ObjectTable(HiddenObjects, top: 22, height: 230, [new("Type", hidden => ref hidden.Type)]);
            Label(5, 275, "ID  =  1 - Ver(3x1)", width: 150);
            Label(5, 290, "ID  =  2 - Hor(1x3)", width: 150);
        }

        LargeThingButtons();
    }
}
