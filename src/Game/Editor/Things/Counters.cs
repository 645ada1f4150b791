using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counters in the level editor. They go down with every move. At 0 a small one leaves an obstacle behind, and a big
/// one a line of stones.
/// </summary>
public abstract partial class EditorLevel
{
    public string CounterStartCounts = "0";
    public string BigCounterStartCounts = "0";

    public bool HasBadBugSurprises;

    private const int NumbersOfCounterSurprises = 51;

    /// <summary>
    /// What small counters leave behind, and bad bugs as well, by the numbers of <see cref="SurpriseRows.OfCounters"/>.
    /// </summary>
    public readonly List<bool> BadBugSurprises = ListOf(NumbersOfCounterSurprises, false);
    public readonly List<string> BadBugSurpriseChances = ListOf(NumbersOfCounterSurprises, EqualShare);

    /// <summary>Ways in which big counters lay their stones: entry 1 is across, entry 2 down.</summary>
    public readonly List<bool> StoneDirections = ListOf(3, false);

    public readonly List<string> StoneDirectionChances = ListOf(3, EqualShare);
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList BigCounters = new(
        "dirForMegaBlast",
        "dirForMegaBlastProb",
        level => level.StoneDirections,
        level => level.StoneDirectionChances
    );

    internal static readonly ChanceList Counters = new(
        "NegBugSurprise",
        "NegBugSurpriseProb",
        level => level.BadBugSurprises,
        level => level.BadBugSurpriseChances,
        Used: (EditorLevel level) => ref level.HasBadBugSurprises
    );
}

public sealed partial class GameEditor
{
    private void CounterWindow()
    {
        if (Toggle(0, 5, 200, ref HasBadBugSurprises, "Counter Object Probablity"))
            SurpriseList(new GuiArea(0, 30, 240, 260), SurpriseRows.OfCounters, ChanceList.Counters, ref rightScroll);
        Label(270, 5, 200, "Big Counter Object Probablity");
        foreach (var (id, text) in new[] { (1, "Horizontal"), (2, "Verticle") })
        {
            if (!Toggle(270, id * 25, 100, StoneDirections, id, text))
                continue;
            Label(380, id * 25, 35, "Prob");
            Field(415, id * 25, 60, StoneDirectionChances, id, 3);
        }

        Back(390, 295, "Back");
    }
}
