namespace Pelloria.Game;

/// <summary>
/// What something may bring, and how often, such as the specials in a gift box. A level has a list with a chance for
/// each special. Its document only names those that are on: "1,4" in one element, and their percentages, "70,30", in
/// another one.
/// </summary>
/// <param name="Element">The element of the document that names what may come.</param>
/// <param name="Percentages">The element that has the percentages.</param>
/// <param name="ChancesOf">Gives the chances that a level has.</param>
/// <param name="Codes">
/// The number that the document has for each chance of the list. null where that is its index.
/// </param>
/// <param name="Switch">
/// The level's field that switches the whole list on, which can be read and set; null if it is always on.
/// </param>
/// <param name="MustAddUp">
/// Whether the list is only saved if its percentages are 100 together. A few lists may leave a part open: the game
/// shares it out among all that may come, or gives it to the first attack of the boss.
/// </param>
internal sealed record ChanceList(
    string Element,
    string Percentages,
    Func<EditorLevel, IReadOnlyList<ChanceSettings>> ChancesOf,
    int[]? Codes = null,
    FlagRef? Switch = null,
    bool MustAddUp = true
)
{
    /// <summary>A number of older documents, and the one that stands for the same now.</summary>
    internal (int Old, int New)? RenamedCode { get; init; }

    /// <summary>The indices of the chances that are on; none if the whole list is off.</summary>
    internal List<int> ChosenIndices(EditorLevel level) =>
        Switch is null || Switch(level) ? Option.ChosenIndices(ChancesOf(level)) : [];

    /// <summary>Switches the whole list on, if it has a switch.</summary>
    internal void TurnOn(EditorLevel level)
    {
        if (Switch is not null)
            Switch(level) = true;
    }

    /// <summary>The number that documents have for a chance.</summary>
    internal string CodeOf(int index) => TypedText.Text(Codes?[index] ?? index);

    /// <summary>The chance for which a document has this number; null for what can't come here.</summary>
    internal ChanceSettings? Find(int code, EditorLevel level)
    {
        if (code == RenamedCode?.Old)
            code = RenamedCode.Value.New;
        var index = Codes is null ? code : Array.IndexOf(Codes, code);
        return ChancesOf(level).ElementAtOrDefault(index);
    }
}
