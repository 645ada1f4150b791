using System.Numerics;

namespace Pelloria.Desktop;

/// <summary>Finds where the caret can stand in a laid-out text.</summary>
internal sealed class CaretPositions
{
    /// <summary>
    /// The pieces line by line, from left to right, with their left ends on the middle of their lines; Y counts
    /// downward.
    /// </summary>
    private readonly List<(TextPiece Piece, float X, float Y)> placed = [];

    internal void Clear() => placed.Clear();

    internal void Add(TextPiece piece, float x, float y) => placed.Add((piece, x, y));

    /// <param name="places">Gets the place before each character and the one after the last.</param>
    /// <param name="lineHeight">From one line to the next.</param>
    internal void FindAll(List<Vector2> places, float lineHeight)
    {
        places.Clear();
        if (placed.Count == 0)
        {
            places.Add(new Vector2(0, Face.LineHeight / 2));
            return;
        }

        // Hebrew and Arabic pieces stand in the order in which they are seen, which is not that of the text.
        var length = placed.Max(one => one.Piece.Start + one.Piece.Length);
        places.AddRange(Enumerable.Repeat(Vector2.Zero, length + 1));
        foreach (var (piece, x, y) in placed)
        {
            for (var i = 0; i < piece.Length; i++)
                places[piece.Start + i] = new Vector2(x + piece.CaretBefore(i), y);
            if (piece.Start + piece.Length == length)
                places[length] = PlaceAfter(piece, x, y, lineHeight);
        }
    }

    private static Vector2 PlaceAfter(TextPiece piece, float x, float y, float lineHeight) =>
        piece.EndsLine ? new Vector2(0, y + lineHeight) : new Vector2(x + piece.CaretBefore(piece.Length), y);
}
