using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Shows caret and selection of a text field on its label, and keeps the caret in sight where the text is longer than
/// the label.
/// </summary>
internal sealed class CaretLook(InputField field, CaretPlaces places)
{
    /// <summary>Seconds from one blink of the caret to the next.</summary>
    private const double Period = 1;

    /// <summary>Of the caret, as shares of the font size.</summary>
    private const float Width = 0.07f,
        Height = 1.1f;

    /// <summary>From the caret's middle to the edge of its line, as a share of the font size.</summary>
    private const float HalfLine = 0.6f;
    private const float SelectionAlpha = 0.3f;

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
        places.Measure();
        KeepInSight();

        var size = field.Label.FontSize;
        caret = caret == null ? Make("caret") : caret;
        caret.SetActive(true);
        caret.Require<ImageView>().Alpha = (Clock.Real - awakeSince) % Period < Period / 2 ? 1 : 0;
        Put(caret, places.Caret, new Vector2(size * Width, size * Height));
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

    /// <summary>Shifts a text that is longer than its label, so that the caret can be seen.</summary>
    private void KeepInSight()
    {
        if (field.Label!.Object.Rect is not { } rect)
            return;
        var (old, size) = (field.Label.Shift, field.Label.FontSize);
        // Caret and text as they would be without the present shift.
        var caretPlace = places.Caret - old;
        var textAcross = new Extent(places.Left - old.X, places.Right - old.X);
        var roomAcross = new Extent(rect.Min.X + size * Width, rect.Max.X - size * Width);
        var shift = new Vector2(ShiftFor(caretPlace.X, textAcross, roomAcross, old.X), 0);
        if (field.ManyLines)
        {
            var textUpward = new Extent(places.Last.Y - old.Y, places.First.Y - old.Y);
            var roomUpward = new Extent(rect.Min.Y + size * HalfLine, rect.Max.Y - size * HalfLine);
            shift.Y = ShiftFor(caretPlace.Y, textUpward, roomUpward, old.Y);
        }

        if (shift == old)
            return;
        field.Label.Shift = shift;
        places.MoveBy(shift - old);
    }

    /// <summary>What something covers along one axis.</summary>
    private readonly record struct Extent(float From, float To)
    {
        internal float Length => To - From;
    }

    /// <summary>How far to shift the text along one axis: no farther from the present shift than necessary.</summary>
    /// <param name="room">Where the caret is in sight.</param>
    private static float ShiftFor(float caret, Extent text, Extent room, float present)
    {
        if (room.Length <= 0 || text.Length <= room.Length)
            return 0;
        // First the text has to fill the room from end to end, then the caret has to be in it.
        var filling = Math.Clamp(present, room.To - text.To, room.From - text.From);
        return Math.Clamp(filling, room.From - caret, room.To - caret);
    }

    private void ShowSelection(float size)
    {
        var used = 0;
        foreach (var (from, to) in places.SelectedLines())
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
