using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Shifts the text of a field on its label, so that the caret can always be seen.</summary>
internal sealed class CaretScroller(InputField field, CaretPlaces places)
{
    /// <summary>From the caret's middle to the edge of its line, as a share of the font size.</summary>
    private const float HalfLine = 0.6f;

    /// <summary>What something covers along one axis.</summary>
    private readonly record struct Extent(float From, float To)
    {
        internal float Length => To - From;
    }

    /// <summary>To be called once the places have been measured. They move with the text.</summary>
    internal void ShiftText()
    {
        var label = field.Label!;
        if (label.Object.Rect is not { } rect)
            return;

        var present = label.Offset;
        // The places are measured on the shifted text. Without the shift they would be here.
        var caret = places.Caret - present;
        var wanted = Vector2.Zero;

        var textAcross = new Extent(places.Left - present.X, places.Right - present.X);
        var caretWidth = label.FontSize * CaretView.Width;
        wanted.X = ShiftFor(caret.X, textAcross, new Extent(rect.Min.X, rect.Max.X), caretWidth, present.X);

        if (field.Multiline)
        {
            // Upward, so the last line comes first.
            var textUpward = new Extent(places.Last.Y - present.Y, places.First.Y - present.Y);
            var halfLine = label.FontSize * HalfLine;
            wanted.Y = ShiftFor(caret.Y, textUpward, new Extent(rect.Min.Y, rect.Max.Y), halfLine, present.Y);
        }

        if (wanted == present)
            return;
        label.Offset = wanted;
        places.MoveBy(wanted - present);
    }

    /// <summary>How far to shift the text along one axis: no farther from the present shift than necessary.</summary>
    /// <param name="caret">Where the caret is without a shift.</param>
    /// <param name="text">Where the text is without a shift.</param>
    /// <param name="margin">How far from the label's edges the caret is in sight.</param>
    private static float ShiftFor(float caret, Extent text, Extent label, float margin, float present)
    {
        var room = new Extent(label.From + margin, label.To - margin);
        if (room.Length <= 0)
            return 0;
        // A blank at the end of a short text may stand outside: on the left behind a Hebrew name.
        if (text.Length <= room.Length)
            return Math.Clamp(0, label.From - text.From, label.To - text.To);
        // First the text has to fill the room from end to end, then the caret has to be in it.
        var shiftWithEndAtEdge = room.To - text.To;
        var shiftWithStartAtEdge = room.From - text.From;
        var filling = Math.Clamp(present, shiftWithEndAtEdge, shiftWithStartAtEdge);
        return Math.Clamp(filling, room.From - caret, room.To - caret);
    }
}
