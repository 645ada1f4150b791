using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What mysteries hold.</summary>
public abstract partial class EditorLevel
{
    public bool HasGoodMysteries, HasBadMysteries;
    public string GoodMysteryChance = "-1", BadMysteryChance = "-1";
    public readonly List<bool> GoodMysterySurprises = Of(90, entry: false), BadMysterySurprises = Of(31, entry: false);
    public readonly List<string> GoodMysterySurpriseChances = Of(90, "-1"), BadMysterySurpriseChances = Of(31, "-1");
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList GoodMysteries = new("posMysterySurprise", "posMysterySurpriseProb", level => level.GoodMysterySurprises, level => level.GoodMysterySurpriseChances,
        Used: (EditorLevel level) => ref level.HasGoodMysteries);

    internal static readonly ChanceList BadMysteries = new("negMysterySurprise", "negMysterySurpriseProb", level => level.BadMysterySurprises, level => level.BadMysterySurpriseChances,
        Used: (EditorLevel level) => ref level.HasBadMysteries);
}

internal sealed partial class DocumentWriter
{
    /// <summary>A side that is on must have its share of the chances, and a list that adds up.</summary>
    private void WriteMysteries()
    {
        if (!level.HasGoodMysteries && !level.HasBadMysteries) return;
        var shares = (level.HasGoodMysteries ? level.GoodMysteryChance.ToIntOrDefault(0) : 0) + (level.HasBadMysteries ? level.BadMysteryChance.ToIntOrDefault(0) : 0);
        if (shares != 100)
        {
            SkippedChances.Add("PosMysteryProb");
            return;
        }

        if (level.HasGoodMysteries && HasOutcomes(ChanceList.GoodMysteries))
        {
            Add("PosMysteryProb", level.GoodMysteryChance);
            if (level.GoodMysterySurprises[PartyPackSurprise]) has.Add(LevelId.PartyPack);
            Write(ChanceList.GoodMysteries);
            WriteSurpriseCounts("HcCount", "partypackCount");
        }

        if (!level.HasBadMysteries || !HasOutcomes(ChanceList.BadMysteries)) return;
        Add("NegMysteryProb", level.BadMysteryChance);
        Write(ChanceList.BadMysteries);
    }

    /// <summary>In the game its share would fall to the other side.</summary>
    private bool HasOutcomes(ChanceList side)
    {
        var isSet = side.On(level).Contains(true);
        if (!isSet) SkippedChances.Add(side.Element);
        return isSet;
    }
}

public sealed partial class GameEditor
{
    private void MysteryWindow()
    {
        if (Toggle(0, 2, 165, ref HasGoodMysteries, "Positive Probablity"))
        {
            Field(170, 2, 50, ref GoodMysteryChance, 3);
            OutcomeList(new GuiArea(0, 25, 236, 258), MysteryOutcomes, ChanceList.GoodMysteries, ref leftScroll);
        }

        if (Toggle(240, 2, 165, ref HasBadMysteries, "Negative Probablity"))
        {
            Field(410, 2, 50, ref BadMysteryChance, 3);
            OutcomeList(new GuiArea(240, 25, 236, 258), MysteryObstacles, ChanceList.BadMysteries, ref rightScroll);
        }

        Back(390, 290, "Menu");
        if (Press(300, 290, 80, "Reset")) Forget(MysteryFields.Contains);
    }

    private static readonly HashSet<string> MysteryFields =
    [
        nameof(HasGoodMysteries), nameof(HasBadMysteries), nameof(GoodMysteryChance), nameof(BadMysteryChance), nameof(GoodMysterySurprises), nameof(GoodMysterySurpriseChances), nameof(BadMysterySurprises),
        nameof(BadMysterySurpriseChances),
    ];
}
