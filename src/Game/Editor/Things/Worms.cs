using System.Numerics;

namespace Pelloria.Game;

/// <summary>A worm in the level editor. It lies under the board and heals the boss.</summary>
public sealed class WormSettings : ShapedObject
{
    internal override (int Row, int Column)[] Cells => CellShapes.Strip(ShapeNumber);
}

// ---- In a level ----

public abstract partial class EditorLevel
{
    public bool HasWorms;
    public readonly List<WormSettings> Worms = ListOf<WormSettings>(LargeObjectsOfKind);
}

// ---- In documents ----

internal sealed partial class LargeObjectKind
{
    internal static readonly LargeObjectKind Worms = Make(
        "wormsBlock",
        level => ref level.HasWorms,
        level => level.Worms,
        isWhole: false,
        [
            new("wormsSizeRow", worm => ref worm.Shape, IsSize: true),
            new("wormsSizeCol", worm => ref worm.Width, IsSize: true),
        ]
    );
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    /// <summary>Each cell of a worm shows another part of its picture.</summary>
    private void Show(WormSettings worm, Vector2 upperLeft)
    {
        foreach (var (part, (row, column)) in CellsInside(worm).Index())
        {
            var piece = PutOnCell("worm" + worm.Shape.Trim(), upperLeft, row, column);
            if (piece != null)
                piece.Require<BoardSprite>().SpriteId = part;
        }
    }

    private void WormWindow()
    {
        if (Toggle(5, 0, "Worms", ref HasWorms, width: 90))
        {
            ObjectTable(Worms, top: 22, height: 200, [ShapeColumn<WormSettings>()]);
            StripKey("worm");
            Label(250, 285, "3 x 3 worm - 4 %", width: 200);
            Label(250, 298, "2 x 2 worm - 2 %", width: 200);
        }

        CheckButton();
        WindowButton(385, 2, "Back", EditorScreen.Bosses);
    }
}
