using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Knows where the caret of a text field can stand on its label: before each letter and after the last one, in the
/// label's units. Without a label the whole text is one line, and the caret moves neither up nor down.
/// </summary>
internal sealed class CaretPlaces(InputField field, TextEditing editing)
{
    /// <summary>Places whose heights differ by less are on one line.</summary>
    private const float SameLine = 0.01f;

    /// <summary>How much more a distance upward or downward counts than one along a line.</summary>
    private const float LineWeight = 100;

    /// <summary>One more than there are characters; empty before the first <see cref="Measure"/>.</summary>
    private readonly List<Vector2> places = [];

    // ---- Where things are on the label, for whoever has called Measure ----

    internal Vector2 Caret => places[editing.Caret];

    internal Vector2 First => places[0];

    internal Vector2 Last => places[^1];

    internal float Left => places.Min(place => place.X);

    internal float Right => places.Max(place => place.X);

    /// <summary>Finds the places anew.</summary>
    internal void Measure()
    {
        Stage.Current.TextMeasure.FindCaretPositions(field.Label!, places);
        // A label that shows something else for a moment must not break the typing.
        while (places.Count <= editing.Text.Length)
            places.Add(places[^1]);
    }

    /// <returns>False without a label.</returns>
    private bool TryMeasure()
    {
        if (field.Label == null)
            return false;
        Measure();
        return true;
    }

    /// <summary>The text has been shifted on its label.</summary>
    internal void MoveBy(Vector2 way)
    {
        for (var i = 0; i < places.Count; i++)
            places[i] += way;
    }

    /// <summary>
    /// Where the selection begins and ends on each line; lines of which nothing is selected are left out.
    /// </summary>
    internal IEnumerable<(Vector2 From, Vector2 To)> SelectedLines()
    {
        var from = editing.Start;
        while (from < editing.End)
        {
            var to = from;
            while (to < editing.End && AreOnOneLine(from, to + 1))
                to++;
            if (to > from)
                yield return (places[from], places[to]);
            from = to + 1;
        }
    }

    // ---- Places in the text: these call Measure themselves ----

    internal int IndexAt(Touch touch)
    {
        if (!TryMeasure())
            return editing.Text.Length;
        var local = field.Label!.Object.ToLocal(new Vector3(touch.World, 0));
        return Nearest(new Vector2(local.X, local.Y));
    }

    /// <summary>The place above the caret; on the first line the beginning of the text.</summary>
    internal int IndexAbove()
    {
        if (!TryMeasure())
            return editing.Caret;
        var here = Caret;
        var above = places.FindAll(place => place.Y > here.Y + SameLine);
        return above.Count == 0 ? 0 : Nearest(here with { Y = above.Min(place => place.Y) });
    }

    /// <summary>The place below the caret; on the last line the end of the text.</summary>
    internal int IndexBelow()
    {
        if (!TryMeasure())
            return editing.Caret;
        var here = Caret;
        var below = places.FindAll(place => place.Y < here.Y - SameLine);
        return below.Count == 0 ? editing.Text.Length : Nearest(here with { Y = below.Max(place => place.Y) });
    }

    /// <summary>The first place on the caret's line.</summary>
    internal int StartOfLine()
    {
        if (!TryMeasure())
            return 0;
        var at = editing.Caret;
        while (at > 0 && AreOnOneLine(at - 1, at))
            at--;
        return at;
    }

    /// <summary>The last place on the caret's line.</summary>
    internal int EndOfLine()
    {
        if (!TryMeasure())
            return editing.Text.Length;
        var at = editing.Caret;
        while (at + 1 < places.Count && AreOnOneLine(at, at + 1))
            at++;
        return at;
    }

    private bool AreOnOneLine(int one, int other) => MathF.Abs(places[one].Y - places[other].Y) < SameLine;

    private int Nearest(Vector2 place)
    {
        var best = 0;
        for (var i = 1; i < places.Count; i++)
            if (Distance(i) < Distance(best))
                best = i;
        return Math.Min(best, editing.Text.Length);

        float Distance(int i) => MathF.Abs(places[i].Y - place.Y) * LineWeight + MathF.Abs(places[i].X - place.X);
    }
}
