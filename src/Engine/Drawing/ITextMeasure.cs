using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Knows how much room a text needs. The window has one with the real font.</summary>
public interface ITextMeasure
{
    /// <param name="text">The text with its font size.</param>
    /// <param name="width">Where lines are broken; infinite for none.</param>
    Vector2 Measure(TextView text, float width);

    /// <summary>In which font size a text would be shown if there were no <see cref="TextView.MaxFontSize"/>.</summary>
    float FittedSize(TextView text);

    /// <summary>
    /// Where a caret stands before each character and behind the last one, on the middle of its line, in the units of
    /// the text's object.
    /// </summary>
    void FindCaretPositions(TextView text, List<Vector2> places);
}
