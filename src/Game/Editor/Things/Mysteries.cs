using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What mysteries hold.</summary>
public abstract partial class EditorLevel
{
    public bool PosMystery, NegMystery;
    public string PosMysteryProb = "-1", NegMysteryProb = "-1";
    public readonly List<bool> posMysterySurprise = Of(90, entry: false), negMysterySurprise = Of(31, entry: false);
    public readonly List<string> posMysterySurpriseProb = Of(90, "-1"), negMysterySurpriseProb = Of(31, "-1");
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList GoodMysteries = new("posMysterySurprise", "posMysterySurpriseProb", level => level.posMysterySurprise, level => level.posMysterySurpriseProb,
        Used: (EditorLevel level) => ref level.PosMystery);

    internal static readonly ChanceList BadMysteries = new("negMysterySurprise", "negMysterySurpriseProb", level => level.negMysterySurprise, level => level.negMysterySurpriseProb,
        Used: (EditorLevel level) => ref level.NegMystery);
}

internal sealed partial class DocumentWriter
{
    /// <summary>A side that is on must have its share of the chances, and a list that adds up.</summary>
    private void WriteMysteries()
    {
        if (!level.PosMystery && !level.NegMystery) return;
        var shares = (level.PosMystery ? level.PosMysteryProb.TryParseInt(0) : 0) + (level.NegMystery ? level.NegMysteryProb.TryParseInt(0) : 0);
        if (shares != 100)
        {
            SkippedChances.Add("PosMysteryProb");
            return;
        }

        if (level.PosMystery && HasOutcomes(ChanceList.GoodMysteries))
        {
            Add("PosMysteryProb", level.PosMysteryProb);
            if (level.posMysterySurprise[PartyPackSurprise]) has.Add(LevelId.PartyPack);
            Write(ChanceList.GoodMysteries);
            WriteSurpriseCounts("HcCount", "partypackCount");
        }

        if (!level.NegMystery || !HasOutcomes(ChanceList.BadMysteries)) return;
        Add("NegMysteryProb", level.NegMysteryProb);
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
    private void MysteryObjWindow()
    {
        if (Toggle(0, 2, 165, ref PosMystery, "Positive Probablity"))
        {
            Field(170, 2, 50, ref PosMysteryProb, 3);
            OutcomeList(new GuiArea(0, 25, 236, 258), MysteryOutcomes, ChanceList.GoodMysteries, ref leftScroll);
        }

        if (Toggle(240, 2, 165, ref NegMystery, "Negative Probablity"))
        {
            Field(410, 2, 50, ref NegMysteryProb, 3);
            OutcomeList(new GuiArea(240, 25, 236, 258), MysteryObstacles, ChanceList.BadMysteries, ref rightScroll);
        }

        Back(390, 290, "Menu");
        if (Press(300, 290, 80, "Reset")) Forget(MysteryFields.Contains);
    }

    private static readonly HashSet<string> MysteryFields =
    [
        nameof(PosMystery), nameof(NegMystery), nameof(PosMysteryProb), nameof(NegMysteryProb), nameof(posMysterySurprise), nameof(posMysterySurpriseProb), nameof(negMysterySurprise),
        nameof(negMysterySurpriseProb),
    ];
}
