namespace Pelloria.Game;

/// <summary>Gift boxes, party packs and candy bags: powers, and how often each comes.</summary>
public abstract partial class EditorLevel
{
    public string partypackCounter = "0", GiftCounter = "";
    public string onBoardPowersGP = "", onBoardPowersGift = "";
    public readonly List<bool> powerList = Of(7, entry: false), candyBagPowerList = Of(5, entry: false), giftPowerList = Of(6, entry: false);
    public readonly List<string> powerProb = Of(7, "-1"), candyBagPowerProb = Of(5, "-1"), giftPowerProb = Of(6, "-1");
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList CandyBags = new("CandyBagPowerList", "CandyBagPowerProb", level => level.candyBagPowerList, level => level.candyBagPowerProb, FivePowers);

    internal static readonly ChanceList PartyPacks = new("SurprisePowerList", "SurprisePowerProb", level => level.powerList, level => level.powerProb, SurprisePowers);

    internal static readonly ChanceList GiftBoxes = new("giftPowerList", "giftPowerProb", level => level.giftPowerList, level => level.giftPowerProb, [1, 2, 3, 4, 12, 10]) { OldCode = (9, 12) };
}

public sealed partial class GameEditor
{
    private void GiftWindow()
    {
        Label(5, 27, 115, "On Board Counter");
        Field(120, 27, 180, ref GiftCounter, 100);
        Label(45, 60, 150, "Power Probablity");
        Powers(45, 85, FivePowers, ChanceList.GiftBoxes);
        Label(5, 120, 200, "On   Board   Powers");
        Field(5, 140, 180, ref onBoardPowersGift, 100);
        if (Press(300, 290, 80, "Reset")) Forget(name => name is nameof(GiftCounter) or nameof(onBoardPowersGift) or nameof(giftPowerList) or nameof(giftPowerProb));
        Back(390, 290, "Menu");
    }

    private void GiftPackWindow()
    {
        Picture(10, 10, "party-pack");
        Field(50, 10, 100, ref partypackCounter, 100);
        Label(10, 60, 400, "Gift   pack   powers   probability:");
        Powers(10, 85, FivePowers, ChanceList.PartyPacks);
        Label(10, 180, 400, "On   Board   Powers");
        Field(10, 205, 170, ref onBoardPowersGP, 100);
        Back(210, 285, "Back");
    }

    private void candyBagWindow()
    {
        Label(10, 50, 200, "Candybag powers");
        Powers(45, 77, FivePowers, ChanceList.CandyBags);
        if (Press(340, 260, 80, "Reset")) Forget(name => name is nameof(candyBagPowerList) or nameof(candyBagPowerProb));
        Back(340, 285, "Back");
    }
}
