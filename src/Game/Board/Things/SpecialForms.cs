namespace Pelloria.Game;

/// <summary>Short ways to write how levels can place a special, and let it in from the top.</summary>
internal static class SpecialForms
{
    /// <summary>
    /// Enters from the top, and others of its kind may follow at once: the level's first list of counts says how many.
    /// </summary>
    internal static FromTopKind InGroups(int firstId) =>
        FromTopKind.One(firstId) with
        {
            PieceCounts = FromTopKind.CountList.First,
        };

    /// <summary>A special that keeps the colour of the sweet of which it is made.</summary>
    internal static ThingForm InColourOfSweet(int id, string picture, int special, params FromTopKind[] fromTop) =>
        new(id, picture, at => at.BecomeSpecial(special)) { FromTop = fromTop };

    /// <summary>A special that levels can place and let in from the top in each colour.</summary>
    /// <param name="id">In the first colour, as <paramref name="fromTopId"/>.</param>
    /// <param name="idStep">See <see cref="ThingForm.IdStep"/>.</param>
    internal static ThingForm InEachColour(int id, string picture, int special, int fromTopId, int idStep = 1) =>
        new(id, picture, at => at.BecomeSpecial(special))
        {
            HasColours = true,
            FixesColour = true,
            IdStep = idStep,
            FromTop = [InGroups(fromTopId)],
        };
}
