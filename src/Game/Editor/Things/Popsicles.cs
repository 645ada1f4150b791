/*
 * Keeps the popsicles of a level as typed text, ties them to their keys in level documents, and
 * draws and edits them in the editor. A number is made of the shape text only when the cells or
 * the picture are needed. The document and the window reach the same two fields by reference, so
 * both work on the settings that Show draws.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A popsicle in the level editor. It lies in ice over several cells.</summary>
public sealed class PopsicleSettings : LargeObject
{
    /// <summary>
    /// The number of a size and a look, see <see cref="PopsicleShapes"/>.
    /// </summary>
    public string Shape = EditorLevel.NotSet;

    /// <summary>Hits that the ice on each cell takes.</summary>
    public string Health = EditorLevel.NotSet;

    /// <summary>
    /// Text that can't be read as a number gives shape 0.
    /// </summary>
    internal int ShapeNumber => Shape.ToIntOrDefault(0);

    internal override (int Row, int Column)[] Cells => PopsicleShapes.CellsOf(ShapeNumber);
}

// ---- In a level ----

public abstract partial class EditorLevel
{
    public bool HasPopsicles;
    public readonly List<PopsicleSettings> Popsicles = ListOf<PopsicleSettings>(LargeObjectsOfKind);
}

// ---- In documents ----

internal sealed partial class LargeObjectKind
{
    internal static readonly LargeObjectKind Popsicles = Make(
        "IceCreamBlock",
        level => ref level.HasPopsicles,
        level => level.Popsicles,
        isWhole: false,
        [
            new("IceCreamShape", popsicle => ref popsicle.Shape),
            new("IceCreamBlockHealth", popsicle => ref popsicle.Health),
        ]
    );
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void Show(PopsicleSettings popsicle, Vector2 upperLeft)
    {
        var cells = popsicle.Cells;
        // Max below would throw if there were no cells.
        if (cells.Length == 0)
            return;
        var shown = PutOnCells("popsicle" + PopsicleShapes.SizeNameOf(popsicle.ShapeNumber), upperLeft, cells);
        if (shown == null)
            return;
        const float drawnLength = 4;
        // Indexes count from 0, hence the one: cells up to row 1, column 2 give a length of 3, and
        // so a scale of 3 / 4 = 0.75.
        var length = cells.Max(cell => Math.Max(cell.Row, cell.Column)) + 1;
        var picture = shown.Require("root/popsicle");
        picture.Require<SpriteView>().Sprite = PopsicleShapes.PictureOf(popsicle.ShapeNumber);
        picture.LocalScale = new Vector3(new Vector2(length / drawnLength), 1);
    }

    private void PopsicleWindow()
    {
        // The column "Count" edits Health, the hits that the ice takes.
        if (Toggle(5, 2, "Popsicle", ref HasPopsicles, width: 80))
            ObjectTable(
                Popsicles,
                top: 25,
                height: 205,
                [new("Shape", popsicle => ref popsicle.Shape), new("Count", popsicle => ref popsicle.Health)]
            );
        // Stands outside the toggle, so the shapes are shown even while popsicles are off.
        PictureStrip(
            PopsicleShapes.Count,
            shape => $"{shape} : {PopsicleShapes.SizeNameOf(shape)[..3]}",
            PopsicleShapes.PictureOf
        );
        WindowButton(395, 2, "Back", EditorScreen.Extras);
    }
}
