using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Shows caret and selection of a text field on its label.</summary>
internal sealed class CaretView(InputField field, CaretPlaces places)
{
    /// <summary>Seconds from one blink of the caret to the next.</summary>
    private const double BlinkPeriod = 1;

    /// <summary>Of the caret, as shares of the font size.</summary>
    internal const float Width = 0.07f;
    private const float Height = 1.1f;

    private const float SelectionAlpha = 0.3f;

    private readonly CaretScroller scroller = new(field, places);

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
        field.Label.RichText = false;
        if (field.Label.Object.Rect is not null)
            field.Label.Object.GetOrAdd<ClipArea>();
    }

    /// <summary>The caret is seen while the player does something.</summary>
    internal void Wake() => awakeSince = Clock.RealTime;

    internal void Show()
    {
        if (field.Label == null)
            return;
        isShown = true;
        places.Measure();
        // This shifts the places as well.
        scroller.ShiftText();

        var size = field.Label.FontSize;
        if (caret == null)
            caret = Make("caret");
        caret.SetActive(true);
        caret.Require<ImageView>().Alpha = (Clock.RealTime - awakeSince) % BlinkPeriod < BlinkPeriod / 2 ? 1 : 0;
        Put(caret, places.Caret, new Vector2(size * Width, size * Height));
        ShowSelection(size);
    }

    internal void Hide()
    {
        if (!isShown || field.Label == null)
            return;
        isShown = false;
        field.Label.Offset = Vector2.Zero;
        if (caret != null)
            caret.SetActive(false);
        foreach (var mark in marks)
            mark.SetActive(false);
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
        made.GetOrAddRect();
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
