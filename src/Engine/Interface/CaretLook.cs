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

    internal void Show()
    {
        if (field.Label == null)
            return;
        isShown = true;
        Measure();
        KeepInSight();

        var size = field.Label.FontSize;
        caret = caret == null ? Make("caret") : caret;
        caret.SetActive(true);
        caret.Require<ImageView>().Alpha = (Clock.Real - awakeSince) % Period < Period / 2 ? 1 : 0;
        Put(caret, places[editing.Caret], new Vector2(size * Width, size * Height));
        ShowSelection(size);
    }

    internal void Hide()
    {
        if (!isShown || field.Label == null)
            return;
        isShown = false;
        field.Label.Shift = Vector2.Zero;
        if (caret != null)
            caret.SetActive(false);
        foreach (var mark in marks)
            mark.SetActive(false);
    }

    internal int IndexAt(Touch touch)
    {
        if (field.Label == null)
            return editing.Text.Length;
        Measure();
        var local = field.Label.Object.ToLocal(new Vector3(touch.World, 0));
        return Nearest(new Vector2(local.X, local.Y));
    }

    /// <summary>The place above the caret; on the first line the beginning of the text.</summary>
    internal int IndexAbove()
    {
        if (field.Label == null)
            return editing.Caret;
        Measure();
        var here = places[editing.Caret];
        var above = places.FindAll(place => place.Y > here.Y + SameLine);
        return above.Count == 0 ? 0 : Nearest(here with { Y = above.Min(place => place.Y) });
    }

    /// <summary>The place below the caret; on the last line the end of the text.</summary>
    internal int IndexBelow()
    {
        if (field.Label == null)
            return editing.Caret;
        Measure();
        var here = places[editing.Caret];
        var below = places.FindAll(place => place.Y < here.Y - SameLine);
        return below.Count == 0 ? editing.Text.Length : Nearest(here with { Y = below.Max(place => place.Y) });
    }

    /// <summary>The first place on the caret's line.</summary>
    internal int StartOfLine()
    {
        if (field.Label == null)
            return 0;
        Measure();
        var at = editing.Caret;
        while (at > 0 && AreOnOneLine(at - 1, at))
            at--;
        return at;
    }

    /// <summary>The last place on the caret's line.</summary>
    internal int EndOfLine()
    {
        if (field.Label == null)
            return editing.Text.Length;
        Measure();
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

    /// <summary>Shifts a text that is longer than its label, so that the caret can be seen.</summary>
    private void KeepInSight()
    {
        if (field.Label!.Object.Rect is not { } rect)
            return;
        var (old, size) = (field.Label.Shift, field.Label.FontSize);
        // Caret and text as they would be without the present shift.
        var caretPlace = places[editing.Caret] - old;
        var textAcross = new Span(places.Min(place => place.X) - old.X, places.Max(place => place.X) - old.X);
        var roomAcross = new Span(rect.Min.X + size * Width, rect.Max.X - size * Width);
        var shift = new Vector2(ShiftFor(caretPlace.X, textAcross, roomAcross, old.X), 0);
        if (field.ManyLines)
        {
            var textUpward = new Span(places[^1].Y - old.Y, places[0].Y - old.Y);
            var roomUpward = new Span(rect.Min.Y + size * HalfLine, rect.Max.Y - size * HalfLine);
            shift.Y = ShiftFor(caretPlace.Y, textUpward, roomUpward, old.Y);
        }

        if (shift == old)
            return;
        field.Label.Shift = shift;
        for (var i = 0; i < places.Count; i++)
            places[i] += shift - old;
    }

    /// <summary>From one place to another along one axis.</summary>
    private readonly record struct Span(float From, float To)
    {
        internal float Length => To - From;
    }

    /// <summary>How far to shift the text along one axis: no farther from the present shift than necessary.</summary>
    /// <param name="room">Where the caret is in sight.</param>
    private static float ShiftFor(float caret, Span text, Span room, float present)
    {
        if (room.Length <= 0 || text.Length <= room.Length)
            return 0;
        // Text fills the room from end to end.
        var shift = Math.Clamp(present, room.To - text.To, room.From - text.From);
        return Math.Clamp(shift, room.From - caret, room.To - caret);
    }

    private void ShowSelection(float size)
    {
        var used = 0;
        foreach (var (from, to) in SelectedLines())
        {
            if (used == marks.Count)
                marks.Add(Make("selection"));
            var mark = marks[used++];
            mark.SetActive(true);
            mark.Require<ImageView>().Alpha = SelectionAlpha;
            Put(mark, (from + to) / 2, new Vector2(MathF.Abs(to.X - from.X), size * Height));
        }

        for (; used < marks.Count; used++)
            marks[used].SetActive(false);
    }

    /// <summary>
    /// Where the selection begins and ends on each line; lines of which nothing is selected are left out.
    /// </summary>
    private IEnumerable<(Vector2 From, Vector2 To)> SelectedLines()
    {
        for (var from = editing.Start; from < editing.End;)
        {
            var to = from;
            while (to < editing.End && AreOnOneLine(from, to + 1))
                to++;
            if (to > from)
                yield return (places[from], places[to]);
            from = to + 1;
        }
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
