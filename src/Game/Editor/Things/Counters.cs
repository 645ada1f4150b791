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

    public bool HasCounterSurprises;

    /// <summary>
    /// What small counters leave behind, and bad bugs as well, by the numbers of <see cref="Obstacles.OfCounters"/>.
    /// </summary>
    public readonly List<ChanceSettings> CounterSurprises = ListOf<ChanceSettings>(Obstacles.OfCounters.Length);

    /// <summary>Ways in which big counters lay their stones: entry 1 is across, entry 2 down.</summary>
    public readonly List<ChanceSettings> StoneDirections = ListOf<ChanceSettings>(3);
}

// ---- In documents ----

internal sealed partial record ChanceList
{
    internal static readonly ChanceList BigCounters = new("dirForMegaBlast", "dirForMegaBlastProb", level =>
        level.StoneDirections
    );

    internal static readonly ChanceList Counters = new(
        "NegBugSurprise",
        "NegBugSurpriseProb",
        level => level.CounterSurprises,
        Switch: level => ref level.HasCounterSurprises
    );
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void CounterWindow()
    {
        if (Toggle(0, 5, "Counter Object Probablity", ref HasCounterSurprises, width: 200))
            SurpriseList(new GuiArea(0, 30, 240, 260), Obstacles.OfCounters, ChanceList.Counters, ref rightScroll);
        Label(270, 5, "Big Counter Object Probablity", width: 200);
        StoneDirectionRow(25, StoneDirections[1], "Horizontal");
        StoneDirectionRow(50, StoneDirections[2], "Verticle");
        WindowButton(390, 295, "Back", EditorScreen.Extras);
    }

    private static void StoneDirectionRow(float y, ChanceSettings direction, string text)
    {
        if (!Toggle(270, y, text, ref direction.IsOn, width: 100))
            return;
        LabelledField(380, y, "Prob", labelWidth: 35, ref direction.Percentage, width: 60, most: 3);
    }
}
