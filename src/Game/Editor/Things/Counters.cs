using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counters, small and big, and what they leave behind.</summary>
public abstract partial class EditorLevel
{
    public string CounterStartCounts = "0", BigCounterStartCounts = "0";
    public bool HasBadBugSurprises;
    public readonly List<bool> BadBugSurprises = Of(51, entry: false), StoneDirections = Of(3, entry: false);
    public readonly List<string> BadBugSurpriseChances = Of(51, "-1"), StoneDirectionChances = Of(3, "-1");
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList BigCounters = new("dirForMegaBlast", "dirForMegaBlastProb", level => level.StoneDirections, level => level.StoneDirectionChances);

    internal static readonly ChanceList Counters = new("NegBugSurprise", "NegBugSurpriseProb", level => level.BadBugSurprises, level => level.BadBugSurpriseChances,
        Used: (EditorLevel level) => ref level.HasBadBugSurprises);
}

public sealed partial class GameEditor
{
    private void CounterWindow()
    {
        if (Toggle(0, 5, 200, ref HasBadBugSurprises, "Counter Object Probablity")) OutcomeList(new GuiArea(0, 30, 240, 260), Obstacles, ChanceList.Counters, ref rightScroll);
        Label(270, 5, 200, "Big Counter Object Probablity");
        foreach (var (id, text) in new[] { (1, "Horizontal"), (2, "Verticle") })
        {
            if (!Toggle(270, id * 25, 100, StoneDirections, id, text)) continue;
            Label(380, id * 25, 35, "Prob");
            Field(415, id * 25, 60, StoneDirectionChances, id, 3);
        }

        Back(390, 295, "Back");
    }
}
