using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>Fields in a window of the level editor that stand beside each other, each behind its label.</summary>
internal sealed class FieldLine(float left, float y)
{
    private const float Gap = 3;

    /// <summary>Where the next field begins.</summary>
    private float nextX = left;

    /// <param name="maxLength">Characters that can be typed.</param>
    internal void Add(string label, float labelWidth, ref string text, float width, int maxLength = 93)
    {
        LabelledField(nextX, y, label, labelWidth, ref text, width, maxLength);
        nextX += labelWidth + width + Gap;
    }
}
