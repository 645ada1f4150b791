using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window of things: a palette of all that can stand on a cell, and how many hits or sweets some of them need.
/// </summary>
public sealed partial class GameEditor
{
    private Vector2 pieceScroll;

    private void PieceWindow()
    {
        CountField(2, "lockObj6", ref LockKeyCounts);
        CountField(67, "counter_6", ref CounterStartCounts);
        CountField(132, "Candy_6_Blast", ref HoneyJarNeeds);
        CountField(197, "pretzelJar", ref PretzelJarNeeds);
        Palette(
            new GuiArea(240, 25, 236, 255),
            EditorPictures.ThingIds,
            EditorWords.OfThing,
            EditorPictures.LookOfThing,
            ref pieceScroll
        );
        if (Press(350, 285, "Reset"))
            Leave(ResetPieces);
        if (Press(250, 285, "Menu"))
            OpenPanel();
    }

    private static void CountField(float x, string picture, ref string count)
    {
        Picture(x, 2, picture);
        Field(x + 23, 2, ref count, width: 30);
    }

    private void ResetPieces()
    {
        foreach (var piece in PieceContainer.Children)
            Stamp(piece, NoPiece);
        Restore(PieceSettings);
    }
}
