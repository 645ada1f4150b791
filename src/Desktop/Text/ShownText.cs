using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>A text as it was laid out last, with all that this depended on.</summary>
internal sealed class ShownText
{
    /// <summary>Letters that move are drawn anew only when another size has been needed for so many frames.</summary>
    private const int PatienceFrames = 8;

    /// <summary>Each halves what is still uncertain about the size of a wrapped text.</summary>
    private const int FitRounds = 7;

    private string text = "";
    private (
        float Size,
        float Smallest,
        float Spacing,
        TextAlign Align,
        TextAnchor Anchor,
        bool Wrap,
        bool Marks,
        bool EqualDigits,
        float Largest
    ) look;
    private (Vector2 Min, Vector2 Max)? room;
    private List<TextPiece> pieces = [];

    /// <summary>
    /// The size in which the letters are drawn, in steps of <see cref="GlyphStore"/>; 0 before the first drawing.
    /// </summary>
    private int step;

    /// <summary>Another one that has been needed lately, and for how many frames in a row.</summary>
    private int otherStep;
    private int frames;

    internal TextLayout Layout { get; } = new();

    /// <summary>The font size after fitting.</summary>
    internal float FontSize { get; private set; }

    /// <summary>The same without regard to the labels beside it.</summary>
    internal float OwnSize { get; private set; }

    /// <summary>Where the anchor of the first line's top lies, in local units.</summary>
    internal Vector2 Origin { get; private set; }

    /// <summary>Where a bent text is highest.</summary>
    internal float Middle { get; private set; }

    internal void Update(TextView view, TextShaper shaper)
    {
        var nowLook = (
            view.FontSize,
            view.SmallestSize,
            view.LineSpacing,
            view.Align,
            view.Anchor,
            view.Wrap,
            view.Marks,
            view.EqualDigits,
            view.LargestSize
        );
        (Vector2 Min, Vector2 Max)? nowRoom = view.Object.Rect is { } rect ? (rect.Min, rect.Max) : null;
        var sameText =
            text == view.Text
            && look.Marks == view.Marks
            && look.EqualDigits == view.EqualDigits
            && look.Size == view.FontSize;
        if (sameText && look == nowLook && room == nowRoom)
            return;
        (text, look, room) = (view.Text, nowLook, nowRoom);
        if (!sameText)
            pieces = shaper.Shape(text, view.Marks, view.FontSize, view.EqualDigits);
        Arrange();
    }

    /// <summary>
    /// In which size the letters are drawn: follows what is needed, but not every moment of a movement.
    /// </summary>
    internal int StepFor(float pixels)
    {
        var needed = GlyphStore.StepOf(pixels);
        if (needed == step)
            frames = 0;
        else
        {
            frames = needed == otherStep ? frames + 1 : 1;
            otherStep = needed;
            var farOff = needed - step >= SizeSteps.PerDoubling;
            if (step == 0 || farOff || frames >= PatienceFrames)
                step = needed;
        }

        return step;
    }

    /// <summary>Lays the text out, in a smaller size if it does not fit its rectangle.</summary>
    private void Arrange()
    {
        FontSize = look.Size;
        if (room is not { } area)
        {
            OwnSize = FontSize;
            Fit(float.PositiveInfinity);
            Place(Vector2.Zero, Vector2.Zero);
            return;
        }

        var size = area.Max - area.Min;
        Fit(size.X);
        if (look.Smallest > 0 && !IsInside(size))
        {
            if (look.Wrap)
                FitWrapped(size);
            else
            {
                var share = Math.Min(
                    size.X / Math.Max(Layout.Size.X * FontSize, 0.001f),
                    size.Y / Math.Max(Layout.Size.Y * FontSize, 0.001f)
                );
                FontSize = Math.Max(FontSize * share, Math.Min(look.Smallest, FontSize));
            }
        }

        OwnSize = FontSize;
        if (look.Largest > 0 && look.Largest < FontSize)
        {
            FontSize = look.Largest;
            Fit(size.X);
        }

        Place(area.Min, area.Max);
    }

    private void Fit(float width) =>
        Layout.Arrange(
            pieces,
            look.Wrap ? width / Math.Max(FontSize, 0.001f) : float.PositiveInfinity,
            look.Spacing,
            look.Align
        );

    private bool IsInside(Vector2 size) =>
        Layout.Size.X * FontSize <= size.X * 1.001f && Layout.Size.Y * FontSize <= size.Y * 1.001f;

    private void FitWrapped(Vector2 size)
    {
        var (low, high) = (Math.Min(look.Smallest, FontSize), FontSize);
        for (var i = 0; i < FitRounds; i++)
        {
            FontSize = (low + high) / 2;
            Fit(size.X);
            if (IsInside(size))
                low = FontSize;
            else
                high = FontSize;
        }

        FontSize = low;
        Fit(size.X);
    }

    private void Place(Vector2 min, Vector2 max)
    {
        var x = look.Align switch
        {
            TextAlign.Left => min.X,
            TextAlign.Right => max.X,
            _ => (min.X + max.X) / 2,
        };
        Middle = (min.X + max.X) / 2;
        var height = Layout.Size.Y * FontSize;
        var y = look.Anchor switch
        {
            TextAnchor.Top => max.Y,
            TextAnchor.Bottom => min.Y + height,
            _ => (min.Y + max.Y + height) / 2,
        };
        Origin = new Vector2(x, y);
    }
}
