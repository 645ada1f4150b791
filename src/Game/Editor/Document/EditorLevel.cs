namespace Pelloria.Game;

/// <summary>
/// A level while somebody edits it: all that its document says, except the board (<see cref="EditorBoard"/>). The
/// windows of the editor change these fields, <see cref="DocumentReader"/> fills them, and <see cref="LevelSave"/>
/// writes them.
/// <para>Numbers are the texts that were typed, so a field may be empty for a while. What a field says here is what a
/// new level has, and what "Reset" brings back, with some exceptions (<see cref="NewLevelSettings"/>).</para>
/// <para>The settings of most things stand in files of their own, in the folder `Things`.</para>
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>How many objects of several cells a level can have of most kinds.</summary>
    private const int MaxObjectsPerKind = 15;

    public const int MaxColours = 7;

    /// <summary>Entries of lists in which the first one stands for any colour, and the next for colour 1.</summary>
    public const int ColourOptionCount = MaxColours + 1;

    /// <summary>
    /// An entry that nobody has filled in. Most settings that stand alone begin at "0" or empty instead.
    /// </summary>
    public const string NotSet = "-1";

    /// <summary>
    /// A percentage that nobody has filled in: an equal share of what the others leave of 100. Lists that must add up
    /// are not saved with it (<see cref="ChanceList.MustAddUp"/>).
    /// </summary>
    public const string EqualShare = NotSet;

    /// <summary>Saved for an interval that was left open: that of things that enter the board, or of a belt.</summary>
    internal const string DefaultInterval = "10";

    // ---- Board, limits and score ----

    /// <summary>A save fills these in where a field was emptied. "DefaultLevel.xml" has as many moves.</summary>
    internal const string DefaultColours = "7",
        DefaultMoves = "25";

    public string ColourCount = DefaultColours;
    public string Author = "Def";

    /// <summary>Whether moves are counted; otherwise the level is played against the clock.</summary>
    public bool HasMoveLimit = true;

    /// <summary>How many moves there are, or how many seconds.</summary>
    public string MovesOrTime = DefaultMoves;

    public string Star1Score = "0";
    public string Star2Score = "0";
    public string Star3Score = "0";

    /// <summary>Comments of the file, in which makers of levels leave notes.</summary>
    public readonly List<string> Comments = [];

    // ---- Things without a file of their own ----

    public readonly List<StickSettings> Sticks = [];

    /// <summary>The number with which each honey jar on the board begins: "5,3" for two of them.</summary>
    public string HoneyJarNeeds = "0";

    /// <summary>The same for pretzel jars.</summary>
    public string PretzelJarNeeds = "0";

    /// <summary>How many keys each lock on the board takes: "3,5" for two of them.</summary>
    public string LockKeyCounts = "0";

    /// <summary>How many moves each sweet with extra moves brings.</summary>
    public string ExtraMoves = "0";

    /// <summary>
    /// Specials that files name for power breakers, in the order of party packs. The game doesn't heed them: power
    /// breakers leave nothing behind. No window shows them.
    /// </summary>
    public readonly List<ChanceSettings> PowerBreakerSpecials = ListOf<ChanceSettings>(
        SpecialCodes.OfPartyPacks.Length
    );

    /// <summary>
    /// Counts of what mysteries and bugs leave behind, by the element that has them: "blueHcCount", "partypackCount".
    /// </summary>
    public readonly SortedDictionary<string, string> SurpriseCounts = new(StringComparer.Ordinal);

    /// <summary>Elements of the file that no window shows, by name. They are written again as they were.</summary>
    public readonly SortedDictionary<string, string> PreservedElements = new(StringComparer.Ordinal);

    /// <returns>The count that is written in this element; null if nobody has set it.</returns>
    internal string? SurpriseCount(string element) =>
        SurpriseCounts.TryGetValue(element, out var count) && count != NotSet ? count : null;

    /// <returns>A new list that has the same entry several times.</returns>
    internal static List<T> Repeated<T>(T entry, int count) => [.. Enumerable.Repeat(entry, count)];

    /// <returns>A list of new settings, as many as a level can have.</returns>
    private static List<T> ListOf<T>(int count)
        where T : SettingGroup, new() => [.. Enumerable.Range(0, count).Select(_ => new T())];
}
