using System.Numerics;

namespace Pelloria.Game;

/// <summary>A cone of ice cream in the level editor. It covers several cells.</summary>
public sealed class ConeSettings : ShapedObject
{
    /// <summary>Shapes have numbers from 1 on.</summary>
    internal const int ShapeCount = 4;

    /// <summary>Which of the flavours of its shape it has.</summary>
    public string Variation = EditorLevel.NotSet;

    internal override (int Row, int Column)[] Cells => CellShapes.ConeShape(ShapeNumber);
}

// ---- In a level ----

public abstract partial class EditorLevel
{
    public bool HasCones;
    public readonly List<ConeSettings> Cones = ListOf<ConeSettings>(5);
}

// ---- In documents ----

internal sealed partial class LargeObjectKind
{
    internal static readonly LargeObjectKind Cones = Make(
        "coneBlock",
        level => ref level.HasCones,
        level => level.Cones,
        isWhole: false,
        [
            new("coneSizeRow", cone => ref cone.Shape, IsSize: true),
            new("coneSizeCol", cone => ref cone.Width, IsSize: true),
            new("coneVariationId", cone => ref cone.Variation, IsSize: true),
        ]
    );
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void Show(ConeSettings cone, Vector2 upperLeft)
    {
        var look = new ConeLook(cone.ShapeNumber, cone.Variation.ToIntOrDefault(0)).PictureEnding;
        PutOnCells("cone" + look, upperLeft, cone.Cells);
    }

    private void ConeWindow()
    {
        if (Toggle(5, 0, "Decorative", ref HasCones, width: 90))
        {
            ObjectTable(
                Cones,
                top: 20,
                height: 112,
                [ShapeColumn<ConeSettings>(), new("ID", cone => ref cone.Variation)]
            );
            ConePictures();
        }

        WindowButton(340, 295, "Back", EditorScreen.Objectives);
    }

    /// <summary>A row for each shape of cones, with a picture of each of its variations.</summary>
    private static void ConePictures()
    {
        const float heads = 150,
            firstRow = 168,
            rowHeight = 33,
            columnWidth = 60;
        for (var shape = 1; shape <= ConeSettings.ShapeCount; shape++)
        {
            var y = firstRow + (shape - 1) * rowHeight;
            Label(5, y + 5, $"shape{shape}", width: 50);
            for (var variation = 1; variation <= ConeLook.VariationsOf(shape); variation++)
                Picture(variation * columnWidth, y, $"Delicious{shape}_{variation}", width: 40, height: 30);
        }

        // The second shape is one of those with the most variations.
        for (var variation = 1; variation <= ConeLook.VariationsOf(2); variation++)
            Label(variation * columnWidth, heads, $"V_ID {variation}", width: 50);
    }
}
