namespace Pelloria.Game;

/// <summary>
/// Ice bags in the level editor. They collect sweets of their colour and leave the board through exits. Some stand on
/// the board, others enter from the top. What each of them collects is one text of the level, with "@" between the
/// bags: "5@8".
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>
    /// For those on the board. How the others are counted stands in the <see cref="FromTopSettings.Counter"/> of their
    /// colour.
    /// </summary>
    public string IceBagCounts = "";

    public string IceBagExitColumns = "";

    /// <summary>For each colour the columns in which its bags enter: "2,5".</summary>
    public readonly List<string> IceBagEntryColumns = ListOf(Colours, "");

    /// <summary>Some windows ask for "/" between numbers, so it is typed everywhere. The game wants commas.</summary>
    private void CompleteIceBags()
    {
        for (var i = 0; i < IceBagEntryColumns.Count; i++)
            IceBagEntryColumns[i] = IceBagEntryColumns[i].Replace('/', ',');
    }

    /// <summary>The settings of the bags of a colour that enter from the top.</summary>
    internal FromTopSettings IceBagsFromTop(int colour) => ThingsFromTop[FromTopId.IceBags + colour - 1];
}

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    /// <summary>The elements with the entry columns, by colour.</summary>
    internal static readonly string[] IceBagEntryElements =
    [
        "BlueDiamondEntryCol",
        "OrangeDiamondEntryCol",
        "PurpleDiamondEntryCol",
        "YellowDiamondEntryCol",
        "GreenDiamondEntryCol",
        "RedDiamondEntryCol",
        "PinkDiamondEntryCol",
    ];

    private void WriteIceBagEntries()
    {
        foreach (var (i, element) in IceBagEntryElements.Index())
            if (level.IceBagsFromTop(colour: i + 1).IsOn)
                Add(element, level.IceBagEntryColumns[i]);
    }
}

internal sealed partial class DocumentReader
{
    private void LoadIceBagEntries()
    {
        foreach (var (i, element) in DocumentWriter.IceBagEntryElements.Index())
            level.IceBagEntryColumns[i] = document.Text(element, "");
    }
}
