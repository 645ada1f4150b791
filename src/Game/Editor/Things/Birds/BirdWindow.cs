using static Pelloria.Game.EditorControls;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>The window of the level editor for birds, with a grid beside it that shows them.</summary>
internal sealed class BirdWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 5, top: 25, height: 205);

    /// <summary>Shows the shapes 1 to 13. Designers can also type 16 to 19; 14 and 15 are no shapes.</summary>
    private readonly PictureStrip shapes = new(count: 13, Text, shape => $"princess{shape}");

    internal override LargeObjectKind[] KindsOnGrid => [LargeObjectKinds.Birds];

    internal override void Draw()
    {
        if (Toggle(5, 2, "Bird", ref Level.HasBirds, width: 70))
        {
            table.Draw(Level.Birds, DrawRow);
            Toggle(80, 2, "Objective", ref Level.HasBirdGoal, width: 80);
            shapes.Draw();
        }

        if (Button(165, 2, "Reset", width: 50))
            Editor.SaveQuestions.OfferSaveThen(ClearBirds);
        CheckButton();
        WindowButton(385, 2, "Back", EditorWindowId.Extras);
    }

    private static void DrawRow(TableRow row, BirdSettings bird)
    {
        row.PositionFields(bird);
        row.ShapeField(bird);
        row.Toggle("", "Flip", ref bird.IsFlipped, width: 45);
        // The mirror image of some shapes would not lie over their cells: the box loses its tick at once.
        if (!bird.CanBeFlipped)
            bird.IsFlipped = false;
    }

    private void ClearBirds()
    {
        // The boxes for "Flip" stay as they are, which designers are used to.
        foreach (var bird in Level.Birds)
        {
            bird.Row = bird.Column = bird.Shape = bird.Width = EditorLevel.NotSet;
            // In a very old level it was a rectangle.
            bird.HasShape = true;
        }

        Editor.BoardView.ShowLargeObjects();
    }
}
