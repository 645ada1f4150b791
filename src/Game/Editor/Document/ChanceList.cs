namespace Pelloria.Game;

/// <summary>
/// What something may bring, and how often, such as the specials in a gift box: where a level has these chances, and
/// how documents write them.
/// </summary>
/// <param name="Element">The element of the document that names what may come.</param>
/// <param name="Percentages">The element that has the percentages.</param>
/// <param name="ChancesOf">Gives the chances that a level has.</param>
/// <param name="Codes">What the document calls each of them; null where it writes their places in the list.</param>
/// <param name="Switch">The switch of the list, if there is one.</param>
/// <param name="MustAddUp">To 100.</param>
internal sealed record ChanceList(
    string Element,
    string Percentages,
    Func<EditorLevel, IReadOnlyList<ChanceSettings>> ChancesOf,
    int[]? Codes = null,
    FlagOf? Switch = null,
    bool MustAddUp = true
)
{
    /// <summary>A code of older levels, and what it is called now.</summary>
    internal (int Old, int New)? OldCode { get; init; }

    /// <summary>Places of the chances that are on; none if the list is switched off.</summary>
    internal List<int> Chosen(EditorLevel level) =>
        Switch is null || Switch(level) ? TypedText.Chosen(ChancesOf(level)) : [];

    /// <summary>What documents call the chance at a place.</summary>
    internal string CodeOf(int place) => TypedText.Text(Codes?[place] ?? place);

    /// <summary>The chance that a document calls so; null for what can't come here.</summary>
    internal ChanceSettings? Find(int code, EditorLevel level)
    {
        if (OldCode is var (old, now) && code == old)
            code = now;
        var place = Codes is null ? code : Array.IndexOf(Codes, code);
        return ChancesOf(level).ElementAtOrDefault(place);
    }
}
