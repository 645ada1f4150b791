namespace Pelloria.Game;

/// <summary>
/// The settings of ice bags, which collect sweets of their colour and leave the board through exits. Some stand on the
/// board from the start, others enter from the top.
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>
    /// How many sweets each bag on the board collects: "5@8" for two bags. Here "@" stands between the bags, as one bag
    /// may have several numbers. Those from the top have the same in their <see cref="FromTopSettings.Counter"/>.
    /// </summary>
    public string IceBagCounts = "";

    /// <summary>The columns through which bags of all colours leave: "2,5".</summary>
    public string IceBagExitColumns = "";

    /// <summary>The columns in which bags enter from the top: "2,5" for each colour, from the first one on.</summary>
    public readonly List<string> IceBagEntryColumns = Repeated("", MaxColours);

    /// <summary>What else is set for the bags of a colour that enter from the top.</summary>
    /// <param name="colour">From 1 on.</param>
    internal FromTopSettings IceBagsFromTop(int colour)
    {
        // Each colour is a thing of its own there, and their ids follow each other.
        var id = FromTopId.IceBags + (colour - 1);
        return ThingsFromTop[id];
    }

    /// <summary>
    /// Before a save: designers may type "2/5", but the game reads "2,5". <see cref="LevelCompletion"/> does the same
    /// for settings that are a single text.
    /// </summary>
    internal void CompleteIceBags()
    {
        for (var i = 0; i < IceBagEntryColumns.Count; i++)
            IceBagEntryColumns[i] = IceBagEntryColumns[i].Replace('/', ',');
    }
}
