using System.Numerics;

namespace Pelloria.Engine;

public enum TextAlign
{
    Left,
    Center,
    Right,
}

public enum TextAnchor
{
    Top,
    Middle,
    Bottom,
}

/// <summary>
/// Shows a text: inside the object's rectangle if it has one, and else around its place. The text can be read and
/// changed while it is hidden, too: things on the board keep some of their numbers in such texts.
/// </summary>
public class TextView : Visual
{
    /// <summary>The last answer of <see cref="PreferredSize"/>, and what it was measured for.</summary>
    private Vector2 preferredSize;
    private Measured? measured;

    /// <summary>
    /// All that the preferred size depends on. Limits of the font size are left out: it is measured in the full one.
    /// </summary>
    private readonly record struct Measured(
        ITextMeasure By,
        string Text,
        float FontSize,
        float LineSpacing,
        bool RichText,
        bool EqualDigits,
        float Width
    );

    public string Text { get; set; } = "";

    /// <summary>Size of the letters in the object's own units. A line is about a quarter higher.</summary>
    public float FontSize { get; set; } = 32;

    /// <summary>Shrinks a text that does not fit its rectangle down to this size; 0 keeps the font size.</summary>
    public float MinFontSize { get; set; }

    /// <summary>
    /// The letters get no larger than this; 0 is no limit. <see cref="EvenLabels"/> sets it, so that buttons side by
    /// side have letters of one size.
    /// </summary>
    public float MaxFontSize { get; set; }

    public Color OutlineColor { get; set; } = Color.Clear;

    /// <summary>Thickness of the outline as a share of the font size.</summary>
    public float OutlineWidth { get; set; }

    public Color ShadowColor { get; set; } = Color.Clear;

    /// <summary>Offset of the shadow as a share of the font size.</summary>
    public Vector2 ShadowOffset { get; set; } = new(0, -0.06f);

    public TextAlign Align { get; set; } = TextAlign.Center;

    public TextAnchor Anchor { get; set; } = TextAnchor.Middle;

    public bool Wrap { get; set; }

    public float LineSpacing { get; set; } = 1;

    /// <summary>Moves the text within its rectangle, for one that is longer than its field.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>
    /// Bends the text over a hill, as on a ribbon: a letter x from the middle sinks x² / Bend and turns with it; 0 is
    /// straight.
    /// </summary>
    public float Bend { get; set; }

    /// <summary>
    /// Whether it understands marks for colours and sizes, such as <c>&lt;color=#ff0000&gt;red&lt;/color&gt;</c>.
    /// </summary>
    public bool RichText { get; set; } = true;

    /// <summary>
    /// Whether each digit has the room of a 0, as in all clocks. Else a number that counts would tremble at every 1.
    /// </summary>
    public bool EqualDigits { get; set; }

    /// <summary>The room that the text needs in its font size; a wrapped one in the width that it has.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            // Layouts ask in every step, and measuring takes as long as drawing.
            var width = Wrap && Object.Rect is { } rect ? rect.Size.X : float.PositiveInfinity;
            var measure = Stage.Current.TextMeasure;
            var now = new Measured(measure, Text, FontSize, LineSpacing, RichText, EqualDigits, width);
            if (measured == now)
                return preferredSize;
            preferredSize = measure.Measure(this, width);
            measured = now;
            return preferredSize;
        }
    }
}
