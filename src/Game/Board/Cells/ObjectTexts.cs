using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Pieces remember numbers in texts that nobody sees, such as the hits that a box still takes. Each text is a child of
/// the piece, found by its name (<see cref="Board.Need"/>, <see cref="Board.Health"/>). So a number goes along wherever
/// the piece goes.
/// </summary>
public static class ObjectTexts
{
    public static TextView? TextOf(this SceneObject owner, string child)
    {
        var found = owner.Find(child);
        return found == null ? null : found.Get<TextView>();
    }

    /// <summary>
    /// The number in a text. Some texts hold several, such as "3/1": there it is the first. 0 if the text begins with
    /// no number, null if the piece has no such text.
    /// </summary>
    public static int? CountOf(this SceneObject owner, string child)
    {
        var text = owner.TextOf(child);
        if (text == null)
            return null;
        return int.TryParse(
            text.Text.Split('/')[0],
            NumberStyles.AllowLeadingSign,
            CultureInfo.InvariantCulture,
            out var count
        )
            ? count
            : 0;
    }

    public static void SetCount(this SceneObject owner, string child, int count)
    {
        var text = owner.TextOf(child);
        if (text != null)
            text.Text = count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The number in the tag, 0 when it is none.</summary>
    public static int TagNumber(this SceneObject owner) => owner.Tag.ToIntOrDefault(0);
}
