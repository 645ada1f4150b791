namespace Pelloria.Game;

/// <summary>
/// Lists of what may come, and how often. The list "NAME" has its percentages in "NAMEProb", or in another element where it
/// says so.
/// </summary>
public partial class LevelReader
{
    /// <returns>Whether the document has the list.</returns>
    private bool ReadChances(string name, ref List<int> ids, ref List<float> shares, string? sharesName = null)
    {
        if (!document.Has(name)) return false;
        ids = document.Ints(name);
        shares = document.Shares(sharesName ?? name + "Prob");
        return true;
    }
}
