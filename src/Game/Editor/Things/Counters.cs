using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counters, small and big, and what they leave behind.</summary>
public abstract partial class EditorLevel
{
    public string counterObjCount = "0", counterBigObjCount = "0";
    public bool NegBugProb;
    public readonly List<bool> negBugSurprise = Of(51, entry: false), dirForMegaBlast = Of(3, entry: false);
    public readonly List<string> negBugSurpriseProb = Of(51, "-1"), dirForMegaBlastProb = Of(3, "-1");
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList BigCounters = new("dirForMegaBlast", "dirForMegaBlastProb", level => level.dirForMegaBlast, level => level.dirForMegaBlastProb);

    internal static readonly ChanceList Counters = new("NegBugSurprise", "NegBugSurpriseProb", level => level.negBugSurprise, level => level.negBugSurpriseProb,
        Used: (EditorLevel level) => ref level.NegBugProb);
}

public sealed partial class GameEditor
{
    private void CounterObjectWindow()
    {
        if (Toggle(0, 5, 200, ref NegBugProb, "Counter Object Probablity")) OutcomeList(new GuiArea(0, 30, 240, 260), Obstacles, ChanceList.Counters, ref rightScroll);
        Label(270, 5, 200, "Big Counter Object Probablity");
        foreach (var (id, text) in new[] { (1, "Horizontal"), (2, "Verticle") })
        {
            if (!Toggle(270, id * 25, 100, dirForMegaBlast, id, text)) continue;
            Label(380, id * 25, 35, "Prob");
            Field(415, id * 25, 60, dirForMegaBlastProb, id, 3);
        }

        Back(390, 295, "Back");
    }
}
