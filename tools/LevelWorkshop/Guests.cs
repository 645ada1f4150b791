namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Things that may keep those of the plan company, without being what a level is about.</summary>
internal static class Guests
{
    private static readonly string[] Names =
    [
        "licorice",
        "jars",
        "toys",
        "gifts",
        "mines",
        "ovens",
        "cages",
        "packs",
        "thicklicorice",
        "shells",
        "breakers",
        "lockers",
        "bags",
        "goodbugs",
        "butterflies",
        "presents",
        "mysteries",
    ];

    /// <param name="part">Where the guest is to stand.</param>
    /// <param name="isKnown">Whether the road has shown a thing before this level, or shows it here.</param>
    internal static List<Thing> FindFor(Part part, Func<string, bool> isKnown) =>
        [.. Names.Where(isKnown).Select(name => Thing.All[name]).Where(guest => guest.Part == part)];
}
