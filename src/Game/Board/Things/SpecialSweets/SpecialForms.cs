namespace Pelloria.Game;

/// <summary>Short ways to write how levels can place a special, and let it in from the top.</summary>
internal static class SpecialForms
{
    /// <summary>A special that keeps the colour of the sweet of which it is made.</summary>
    /// <param name="inEditor">Its picture in the level editor, in any colour.</param>
    /// <param name="special">One of <see cref="SpecialType"/>.</param>
    internal static ThingForm InColourOfSweet(int id, string inEditor, int special) =>
        new(id, inEditor, at => at.TurnIntoSpecial(special));

    /// <summary>A special that levels can place in each colour.</summary>
    /// <param name="id">In the first colour.</param>
    /// <param name="inEditor">Its picture in the level editor; {c} stands for the colour.</param>
    /// <param name="special">One of <see cref="SpecialType"/>.</param>
    internal static ThingForm InEachColour(int id, string inEditor, int special) =>
        new(id, inEditor, at => at.TurnIntoSpecial(special)) { HasColours = true, FixesColour = true };

    /// <summary>
    /// Enters from the top, and others of its kind may follow at once, as with <see cref="FromTopKind.Group"/>. But
    /// here the level's first list of counts says how many.
    /// </summary>
    internal static FromTopKind GroupByFirstList(int firstId) =>
        FromTopKind.One(firstId) with
        {
            PieceCounts = FromTopKind.CountList.First,
        };
}
