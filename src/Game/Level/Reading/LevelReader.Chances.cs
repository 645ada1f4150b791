namespace Pelloria.Game;

/// <summary>
/// Lists of what may come, and how often. The list "NAME" has its percentages in "NAMEProb", or in another element where it
/// says so.
/// </summary>
public partial class LevelReader
{
    /// <summary>Gift boxes have a wrapper of their own.</summary>
    private const int OldSpecialGift = PowerType.Special;

    private void ReadPowerChances()
    {
        var board = Board;
        ReadChances("powerGeneratorPowerList", ref board.PowerGeneratorPowersList, ref board.PowerGeneratorPowersProb, "powerGeneratorPowerProb");
        ReadChances("dirForMegaBlast", ref board.dirForMegaBlast, ref board.dirForMegaBlastProb);
        ReadChances("giftPowerList", ref board.giftPowersList, ref board.giftPowersProb, "giftPowerProb");
        board.giftPowersList = board.giftPowersList.ConvertAll(power => power == OldSpecialGift ? PowerType.WrapperPlus : power);
        hasCandyBags |= ReadChances("CandyBagPowerList", ref board.candyBagPowersList, ref board.candyBagPowersProb, "CandyBagPowerProb");
        ReadChances("PosAreaPowerList", ref board.posAreaPowersList, ref board.posAreaPowersProb, "PosAreaPowerProb");
        ReadChances("SurprisePowerList", ref board.surprisePowersList, ref board.surprisePowersProb, "SurprisePowerProb");
        ReadChances("PowerblockPowerList", ref board.powerblockPowersList, ref board.powerblockPowersProb, "PowerblockPowerProb");

        var good = ReadChances("posMysterySurprise", ref board.posMysterySurprise, ref board.posMysterySurpriseProb)
            ? document.Text("PosMysteryProb").TryParseFloat(0)
            : 0;
        var bad = ReadChances("negMysterySurprise", ref board.negMysterySurprise, ref board.negMysterySurpriseProb)
            ? document.Text("NegMysteryProb").TryParseFloat(0)
            : 0;
        (board.posMysteryProb, board.negMysteryProb) = SplitMystery(good, bad);
    }

    /// <returns>Whether the document has the list.</returns>
    private bool ReadChances(string name, ref List<int> ids, ref List<float> shares, string? sharesName = null)
    {
        if (!document.Has(name)) return false;
        ids = document.Ints(name);
        shares = document.Shares(sharesName ?? name + "Prob");
        return true;
    }

    /// <summary>The chances that a mystery turns out well or badly, so that they add up to 100.</summary>
    public static (float Good, float Bad) SplitMystery(float good, float bad)
    {
        const float open = LevelDocument.EqualShare;
        if (good == 0 && bad == 0) return (0, 0);
        if (good == 0) return (0, 100);
        if (bad == 0) return (100, 0);
        var rest = 100 - (good == open ? 0 : good) - (bad == open ? 0 : bad);
        if (rest == 0) return (good, bad);
        if (rest == 100) return (50, 50);
        if (good == open) return (rest, bad);
        return bad == open ? (good, rest) : (good + rest / 2, bad + rest / 2);
    }
}
