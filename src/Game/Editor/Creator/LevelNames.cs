namespace Pelloria.Game;

/// <summary>
/// Lists the names of the files for which a download asks the test server, whether they are there or not.
/// </summary>
internal static class LevelNames
{
    /// <summary>Endings of the forms that a level may have, the usual one first.</summary>
    private static readonly string[] FormEndings =
    [
        "",
        "_MP",
        "_M",
        "_H",
        "_1",
        "_SP",
        "_SPL",
        "_THM_1",
        "_THM_2",
        "_THM_3",
    ];

    /// <summary>"12", "12_MP" and so on for each level.</summary>
    internal static IEnumerable<string> InAllForms(IEnumerable<int> levels) =>
        levels.SelectMany(level => FormEndings.Select(ending => level + ending));

    /// <summary>
    /// "7_10-p2-s5" is level 7 of an event of ten, for set 2 and tier 5. Each may have an upper version.
    /// </summary>
    /// <param name="size">How many levels the event has.</param>
    internal static IEnumerable<string> OfEvent(int size, IEnumerable<int> sets, IEnumerable<int> tiers) =>
        from level in Enumerable.Range(1, Math.Max(size, 0))
        from set in sets
        from tier in tiers
        from version in (string[])["", "-upper"]
        select $"{level}_{size}-p{set}-s{tier}{version}";
}
