using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A bird in the level editor. It covers several cells behind glass, and is free when all of it is broken. Documents
/// call them princesses.
/// </summary>
public sealed class BirdSettings : ShapedObject
{
    public bool IsFlipped;

    internal override (int Row, int Column)[] Cells =>
        HasShape ? BirdShapes.CellsOf(ShapeNumber) : CellShapes.RectangleShape(ShapeNumber, Width.ToIntOrDefault(0));
}

// ---- In a level ----

public abstract partial class EditorLevel
{
    public bool HasBirds;
    public readonly List<BirdSettings> Birds = ListOf<BirdSettings>(LargeObjectsOfKind);

    /// <summary>Whether the player has to free them.</summary>
    public bool HasBirdGoal = true;

    /// <summary>
    /// Whether sweets fall onto cells that have lost their glass, before the whole bird is free. No window shows it.
    /// </summary>
    public bool AreBirdCellsFilled;

    /// <summary>Whether the glass takes two hits. No window shows it.</summary>
    public bool IsBirdGlassDouble;
}

// ---- In documents ----

internal sealed partial class LargeObjectKind
{
    internal static readonly LargeObjectKind Birds = Make(
        "PrincessBlock",
        level => ref level.HasBirds,
        level => level.Birds,
        isWhole: false,
        [
            new("PrincessSizeRow", bird => ref bird.Shape, IsSize: true),
            new("PrincessSizeCol", bird => ref bird.Width, IsSize: true),
        ]
    );
}

internal sealed partial class DocumentWriter
{
    private void WriteBirds()
    {
        var birds = Write(LargeObjectKind.Birds);
        if (birds.Count == 0)
            return;
        Add("PrincessFlip", string.Join(',', birds.Cast<BirdSettings>().Select(bird => Text(bird.IsFlipped))));
        Add("FillPrincess", Text(level.AreBirdCellsFilled));
        Add("IsPrincessObj", Text(level.HasBirdGoal));
        Add("DoubleLayer", Text(level.IsBirdGlassDouble));
    }
}

internal sealed partial class DocumentReader
{
    private void LoadBirds()
    {
        foreach (var (bird, flip) in level.Birds.Zip(document.Texts("PrincessFlip", [])))
            bird.IsFlipped = Is("True", flip);
        level.HasBirdGoal = Truth("IsPrincessObj", level.HasBirdGoal);
        level.AreBirdCellsFilled = Truth("FillPrincess", false);
        level.IsBirdGlassDouble = Truth("DoubleLayer", false);
    }
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    /// <summary>Shapes of birds that have no picture of their mirror image.</summary>
    private static readonly int[] OneSidedBirds = [8, 9, 10, 16, 17, 18, 20, 25];

    /// <summary>Draws a bird cell by cell. One that can't be mirrored is turned back.</summary>
    private void Show(BirdSettings bird, Vector2 upperLeft)
    {
        if (bird.Cells.Length == 0)
            return;
        if (OneSidedBirds.Contains(bird.ShapeNumber))
            bird.IsFlipped = false;
        var drawing = new BirdDrawing(bird.Cells, bird.ShapeNumber);
        var isMirrored = bird.IsFlipped && drawing.IsSymmetrical;
        foreach (var (row, column) in CellsInside(bird))
        {
            var piece = PutOnCell("princess" + Text(drawing.Shape), upperLeft, row, column);
            if (piece == null)
                continue;
            foreach (var picture in piece.GetAllBelow<SpriteView>(withInactive: true))
            {
                picture.Part = drawing.PartOf(row, column, isMirrored);
                picture.Size = new Vector2(GameCell);
                picture.FlipX = isMirrored;
            }
        }
    }

    private void BirdWindow()
    {
        Toggle(5, 2, "Bird", ref HasBirds, width: 70);
        if (HasBirds)
        {
            ObjectTable(Birds, top: 25, height: 205, [ShapeColumn<BirdSettings>()], (bird, x, y) =>
                FlipToggle(x, y, ref bird.IsFlipped)
            );
            Toggle(80, 2, "Objective", ref HasBirdGoal, width: 80);
            PictureStrip(13, Text, shape => $"princess{shape}");
        }

        if (Button(165, 2, "Reset", width: 50))
            OfferSaveThen(TakeAwayBirds);
        LargeThingButtons();
    }

    private void TakeAwayBirds()
    {
        // The boxes for "Flip" stay as they are.
        foreach (var bird in Birds)
        {
            bird.Row = bird.Column = bird.Shape = bird.Width = NotSet;
            bird.HasShape = true;
        }

        ShowLargeThings();
    }
}
