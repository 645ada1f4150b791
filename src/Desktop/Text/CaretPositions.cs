using System.Numerics;

namespace Pelloria.Desktop;

/// <summary>Finds where the caret can stand in a laid-out text.</summary>
internal sealed class CaretPositions
{
    /// <summary>The pieces in their order, with their left ends on the middle of their lines.</summary>
    private readonly List<(TextPiece Piece, float X, float Y)> placed = [];

    internal void Clear() => placed.Clear();

    internal void Add(TextPiece piece, float x, float y) => placed.Add((piece, x, y));

    /// <param name="places">Gets the place before each character and the one after the last.</param>
    /// <param name="lineHeight">From one line to the next.</param>
    internal void FindAll(List<Vector2> places, float lineHeight)
    {
        places.Clear();
        var last = Vector2.Zero;
        foreach (var (piece, x, y) in placed)
        {
            while (places.Count < piece.Start + piece.Length)
                places.Add(default);
            for (var i = 0; i < piece.Length; i++)
                places[piece.Start + i] = new Vector2(x + piece.CaretBefore(i), y);
            var isLastOfText = piece.Start + piece.Length == places.Count;
            if (!isLastOfText)
                continue;
            last = piece.EndsLine
                ? new Vector2(0, y + lineHeight)
                : new Vector2(x + piece.CaretBefore(piece.Length), y);
        }

        places.Add(placed.Count == 0 ? new Vector2(0, Face.LineHeight / 2) : last);
    }
}
