/*
 * Keeps the bug settings of a level, ties those of good bugs to their names in documents, and
 * draws the window that edits them.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Good and bad bugs.</summary>
public abstract partial class EditorLevel
{
    public string GoodBugInterval = "0", BadBugInterval = "0";
    public bool HasGoodBugSurprises;
    /// <summary>
    /// Runs parallel to the chances below: entry 12 here switches on the surprise whose chance is
    /// entry 12 there, so both need the same length.
    /// </summary>
    public readonly List<bool> GoodBugSurprises = Of(90, entry: false);
    public readonly List<string> GoodBugSurpriseChances = Of(90, "-1");
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList GoodBugs = new("PosBugSurprise", "PosBugSurpriseProb", level => level.GoodBugSurprises, level => level.GoodBugSurpriseChances,
        Used: (EditorLevel level) => ref level.HasGoodBugSurprises);
}

public sealed partial class GameEditor
{
    private void BugWindow()
    {
        if (Toggle(0, 2, 170, ref HasGoodBugSurprises, "Positive Bug Probablity")) OutcomeList(new GuiArea(0, 25, 290, 265), BugOutcomes, ChanceList.GoodBugs, ref leftScroll);
        Label(2, 297, 90, "Pos Bug Move:");
        Field(90, 297, 30, ref GoodBugInterval, 2);
        Back(390, 295, "Menu");
    }
}
