using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Good and bad bugs.</summary>
public abstract partial class EditorLevel
{
    public string posBugMove = "0", negBugMove = "0";
    public bool PosBugProb;
    public readonly List<bool> posBugSurprise = Of(90, entry: false);
    public readonly List<string> posBugSurpriseProb = Of(90, "-1");
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList GoodBugs = new("PosBugSurprise", "PosBugSurpriseProb", level => level.posBugSurprise, level => level.posBugSurpriseProb,
        Used: (EditorLevel level) => ref level.PosBugProb);
}

public sealed partial class GameEditor
{
    private void BugWindow()
    {
        if (Toggle(0, 2, 170, ref PosBugProb, "Positive Bug Probablity")) OutcomeList(new GuiArea(0, 25, 290, 265), BugOutcomes, ChanceList.GoodBugs, ref leftScroll);
        Label(2, 297, 90, "Pos Bug Move:");
        Field(90, 297, 30, ref posBugMove, 2);
        Back(390, 295, "Menu");
    }
}
