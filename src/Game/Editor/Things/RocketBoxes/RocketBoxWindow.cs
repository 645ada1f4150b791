using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for rocket boxes: the direction of each box, and how many hits it takes.
/// </summary>
internal sealed class RocketBoxWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>How far the list of boxes is scrolled.</summary>
    private Vector2 offset;

    internal override void Draw()
    {
        Label(5, 5, "Direction", width: 100);
        var size = new Vector2(260, Level.RocketBoxDirections.Count * RowHeight);
        Scroll(new GuiArea(X: 0, Y: 30, Width: 270, Height: 250), size, ref offset, () =>
        {
            for (var box = 0; box < Level.RocketBoxDirections.Count; box++)
                DrawBoxRow(box);
        });
        LabelledField(5, 290, "Adjecent Count :", labelWidth: 105, ref Level.RocketBoxHits, width: 100);

        if (Button(300, 290, "Reset"))
            OfferSaveThenReset(nameof(EditorLevel.RocketBoxHits), nameof(EditorLevel.RocketBoxDirections));
        WindowButton(390, 290, "Menu", EditorWindowId.Extras);
    }

    private void DrawBoxRow(int box)
    {
        DirectionToggle(10, box, "Up", RocketDirection.Up);
        DirectionToggle(70, box, "Down", RocketDirection.Down);
        DirectionToggle(130, box, "Right", RocketDirection.Right);
        DirectionToggle(190, box, "Left", RocketDirection.Left);
    }

    /// <summary>Chooses a direction for a box; a second click takes it back.</summary>
    private void DirectionToggle(float x, int box, string text, RocketDirection direction)
    {
        var wasChosen = Level.RocketBoxDirections[box] == direction;
        var isChosen = wasChosen;
        Toggle(x, box * RowHeight, text, ref isChosen, width: 55);
        if (isChosen != wasChosen)
            Level.RocketBoxDirections[box] = isChosen ? direction : RocketDirection.NotChosen;
    }
}
