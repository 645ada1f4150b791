using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window of things: a palette of all that can stand on a cell, and how many hits or sweets some of them need.
/// </summary>
public sealed partial class GameEditor
{
    private void PieceWindow()
    {
        // Each colour has an id of its own; the red ones stand for all here.
        const int red = 5;
        CountField(place: 0, LevelId.Locks + red, ref LockKeyCounts);
        CountField(place: 1, LevelId.Counters + red, ref CounterStartCounts);
        CountField(place: 2, LevelId.HoneyJars + red, ref HoneyJarNeeds);
        CountField(place: 3, LevelId.PretzelJar, ref PretzelJarNeeds);

        ShowPalette(thingPalette, new GuiArea(240, 25, 236, 255));
        if (Button(350, 285, "Reset"))
            OfferSaveThen(ResetPieces);
        WindowButton(250, 285, "Menu", EditorScreen.Panel);
    }

    /// <summary>A field behind the picture of a thing, for a number that all things of its kind have.</summary>
    /// <param name="place">From the left edge, where the first field has place 0.</param>
    private static void CountField(int place, int id, ref string count)
    {
        const float top = 2,
            step = 65,
            pictureWidth = 23;
        var x = 2 + place * step;
        Picture(x, top, ThingForm.Of(id)!.PictureOf(id));
        Field(x + pictureWidth, top, ref count, width: 30);
    }

    private void ResetPieces()
    {
        foreach (var piece in PieceContainer.Children)
            Stamp(piece, NoPiece);
        Restore(PieceSettings);
    }
}
