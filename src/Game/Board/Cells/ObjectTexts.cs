using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads and changes the numbers that a piece carries with it from cell to cell, such as the hits that a box still
/// takes. Each stands in a text below the piece, and is found by the name of that text (<see cref="Board.NeedPart"/>,
/// <see cref="Board.HealthPart"/>). Players see some of these texts, and the others are hidden.
/// </summary>
public static class ObjectTexts
{
    /// <summary>Lets a piece remember a number that nobody sees.</summary>
    /// <param name="child">The name by which the number is found again.</param>
    public static TextView AddHiddenNumber(this SceneObject owner, string child, int number)
    {
        var holder = Templates.Load("Prefabs/GamePlay/TextContainer1")!.Spawn(owner, active: false);
        holder.Name = child;
        var view = holder.Require<TextView>();
        view.Text = number.ToString(CultureInfo.InvariantCulture);
        return view;
    }

    /// <summary>The text with a name; null if the piece has none.</summary>
    public static TextView? FindText(this SceneObject owner, string child)
    {
        var found = owner.Find(child);
        return found == null ? null : found.Get<TextView>();
    }

    /// <summary>The number in a text, or the first one of "3/1".</summary>
    /// <returns>Null if the piece has no such text; 0 if no number stands there.</returns>
    public static int? GetNumber(this SceneObject owner, string child)
    {
        var text = owner.FindText(child);
        if (text == null)
            return null;
        var first = text.Text.Split('/')[0];
        var isNumber = int.TryParse(first, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var count);
        return isNumber ? count : 0;
    }

    /// <summary>Does nothing if the piece has no such text.</summary>
    public static void SetNumber(this SceneObject owner, string child, int count)
    {
        var text = owner.FindText(child);
        if (text != null)
            text.Text = count.ToString(CultureInfo.InvariantCulture);
    }
}
