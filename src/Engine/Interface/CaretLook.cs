using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Shows caret and selection of a text field on its label, and keeps the caret in sight where the text is longer than
/// the label.
/// </summary>
internal sealed class CaretLook(InputField field, TextEditing editing)
{
    /// <summary>Seconds from one blink of the caret to the next.</summary>
    private const double Period = 1;

    /// <summary>Of the caret, as shares of the font size.</summary>
    private const float Width = 0.07f,
        Height = 1.1f;
    private const float SelectionAlpha = 0.3f;
    private const float HalfLine = 0.6f;

    /// <summary>Places whose heights differ by less are on one line.</summary>
    private const float SameLine = 0.01f;

    /// <summary>Where the caret can stand: before each letter and after the last one, in the label's units.</summary>
    private readonly List<Vector2> places = [];

    /// <summary>One for each line of the selection; those that are not needed are hidden.</summary>
    private readonly List<SceneObject> marks = [];
    private SceneObject? caret;

    /// <summary>The real time from which the caret's blinks are counted.</summary>
    private double awakeSince;
    private bool isShown;

    /// <summary>Typed text is shown as it is, and cut off at the label's edges.</summary>
    internal void Prepare()
    {
        if (field.Label == null)
            return;
        field.Label.Marks = false;
        if (field.Label.Object.Rect is not null)
            field.Label.Object.GetOrAdd<ClipArea>();
    }

    /// <summary>The caret is seen while the player does something.</summary>
    internal void Wake() => awakeSince = Clock.Real;

    internal void Show(bool focused)
    {
        if (!focused && !isShown || field.Label == null)
            return;
        isShown = focused;
        caret = caret == null ? Make("caret") : caret;
        if (!focused)
            field.Label.Shift = Vector2.Zero;
        Measure();
        if (focused)
            KeepInSight();
        var size = field.Label.FontSize;
        caret.SetActive(focused);
        caret.Require<ImageView>().Alpha = (Clock.Real - awakeSince) % Period < Period / 2 ? 1 : 0;
        Put(caret, places[editing.Caret], new Vector2(size * Width, size * Height));
        ShowSelection(focused, size);
    }

    internal int IndexAt(Touch touch)
    {
        if (field.Label == null)
            return editing.Text.Length;
        Measure();
        var local = field.Label.Object.ToLocal(new Vector3(touch.World, 0));
        return Nearest(new Vector2(local.X, local.Y));
    }

    /// <summary>The place above or below the caret; on the first and last line the text's end.</summary>
    /// <param name="down">1 for the line below, -1 for the one above.</param>
    internal int IndexOnLine(int down)
    {
        if (field.Label == null)
            return editing.Caret;
        Measure();
        var here = places[editing.Caret];
        var lines = places
            .Select(place => place.Y)
            .Where(y => down > 0 ? y < here.Y - SameLine : y > here.Y + SameLine)
            .ToArray();
        return lines.Length == 0
            ? down > 0
                ? editing.Text.Length
                : 0
            : Nearest(here with { Y = down > 0 ? lines.Max() : lines.Min() });
    }

    /// <summary>The last place on the caret's line in one direction.</summary>
    /// <param name="way">1 towards the end, -1 towards the beginning.</param>
    internal int EndOfLine(int way)
    {
        if (field.Label == null)
            return way < 0 ? 0 : editing.Text.Length;
        Measure();
        var at = editing.Caret;
        while (at + way >= 0 && at + way < places.Count && MathF.Abs(places[at + way].Y - places[at].Y) < SameLine)
            at += way;
        return at;
    }

    private int Nearest(Vector2 place)
    {
        var best = 0;
        for (var i = 1; i < places.Count; i++)
            if (Distance(i) < Distance(best))
                best = i;
        return Math.Min(best, editing.Text.Length);

        // The line counts before the place in it.
        float Distance(int i) => MathF.Abs(places[i].Y - place.Y) * 100 + MathF.Abs(places[i].X - place.X);
    }

    private void Measure()
    {
        Stage.Current.TextMeasure.FindCaretPositions(field.Label!, places);
        // A label that shows something else for a moment must not break the typing.
        while (places.Count <= editing.Text.Length)
            places.Add(places[^1]);
    }

    private void KeepInSight()
    {
        if (field.Label!.Object.Rect is not { } rect)
            return;
        var (old, size) = (field.Label.Shift, field.Label.FontSize);
        // Caret and text as they would be without the present shift.
        var caretPlace = places[editing.Caret] - old;
        var (left, right) = (places.Min(place => place.X) - old.X, places.Max(place => place.X) - old.X);
        var shift = new Vector2(
            Within(old.X, caretPlace.X, left, right, rect.Min.X + size * Width, rect.Max.X - size * Width),
            0
        );
        if (field.ManyLines)
        {
            var (last, first) = (places[^1].Y - old.Y, places[0].Y - old.Y);
            shift.Y = Within(
                old.Y,
                caretPlace.Y,
                last,
                first,
                rect.Min.Y + size * HalfLine,
                rect.Max.Y - size * HalfLine
            );
        }

        if (shift == old)
            return;
        field.Label.Shift = shift;
        for (var i = 0; i < places.Count; i++)
            places[i] += shift - old;
    }

    /// <summary>How far to shift along one axis: as little as possible, with no gap where there is text.</summary>
    /// <param name="shift">The present shift.</param>
    /// <param name="caret">Where the caret would be without one.</param>
    /// <param name="first">The lowest place of the text without a shift; <paramref name="last"/> the highest.</param>
    /// <param name="min">The lowest place at which the caret is in sight; <paramref name="max"/> the highest.</param>
    private static float Within(float shift, float caret, float first, float last, float min, float max)
    {
        if (max <= min || last - first <= max - min)
            return 0;
        shift = Math.Clamp(shift, max - last, min - first);
        return Math.Clamp(shift, min - caret, max - caret);
    }

    private void ShowSelection(bool focused, float size)
    {
        var used = 0;
        for (var from = editing.Start; focused && from < editing.End;)
        {
            var to = from;
            while (to < editing.End && MathF.Abs(places[to + 1].Y - places[from].Y) < SameLine)
                to++;
            if (to > from)
            {
                if (used == marks.Count)
                    marks.Add(Make("selection"));
                var (a, b) = (places[from], places[to]);
                marks[used].SetActive(true);
                marks[used].Require<ImageView>().Alpha = SelectionAlpha;
                Put(marks[used++], (a + b) / 2, new Vector2(MathF.Abs(b.X - a.X), size * Height));
            }

            from = to + 1;
        }

        for (; used < marks.Count; used++)
            marks[used].SetActive(false);
    }

    private SceneObject Make(string name)
    {
        var made = new SceneObject(name, field.Label!.Object);
        made.AddRect();
        var picture = made.Add<ImageView>();
        picture.TakesTouches = false;
        picture.Color = field.Label.Color;
        return made;
    }

    private static void Put(SceneObject mark, Vector2 place, Vector2 size)
    {
        mark.Rect!.SizeDelta = size;
        mark.LocalPosition = new Vector3(place, 0);
    }
}
