namespace Pelloria.Game;

/// <summary>
/// Gift boxes, party packs and candy bags in the level editor: which specials they hold, and how often each.
/// <para>This file has their settings in a level, how most of these are saved, and the windows in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>For each of them on the board, how many hits open it: "5,3".</summary>
    public string PartyPackHits = "0",
        GiftBoxHits = "";

    /// <summary>For each of them on the board, what it holds; empty to leave it to the chances.</summary>
    public string PartyPackSpecialsOnBoard = "",
        GiftBoxSpecialsOnBoard = "";

    public readonly List<bool> PartyPackSpecials = ListOf(ChanceList.SevenSpecialCodes.Length, false);
    public readonly List<string> PartyPackSpecialChances = ListOf(ChanceList.SevenSpecialCodes.Length, EqualShare);

    public readonly List<bool> CandyBagSpecials = ListOf(ChanceList.FiveSpecialCodes.Length, false);
    public readonly List<string> CandyBagSpecialChances = ListOf(ChanceList.FiveSpecialCodes.Length, EqualShare);

    public readonly List<bool> GiftBoxSpecials = ListOf(ChanceList.GiftBoxCodes.Length, false);
    public readonly List<string> GiftBoxSpecialChances = ListOf(ChanceList.GiftBoxCodes.Length, EqualShare);
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList CandyBags = new(
        "CandyBagPowerList",
        "CandyBagPowerProb",
        level => level.CandyBagSpecials,
        level => level.CandyBagSpecialChances,
        FiveSpecialCodes
    );

    internal static readonly ChanceList PartyPacks = new(
        "SurprisePowerList",
        "SurprisePowerProb",
        level => level.PartyPackSpecials,
        level => level.PartyPackSpecialChances,
        SevenSpecialCodes
    );

    internal static readonly ChanceList GiftBoxes = new(
        "giftPowerList",
        "giftPowerProb",
        level => level.GiftBoxSpecials,
        level => level.GiftBoxSpecialChances,
        GiftBoxCodes
    )
    {
        OldCode = (9, 12),
    };
}

public sealed partial class GameEditor
{
    private void GiftBoxWindow()
    {
        Label(5, 27, 115, "On Board Counter");
        Field(120, 27, 180, ref GiftBoxHits, 100);
        Label(45, 60, 150, "Power Probablity");
        SpecialToggles(45, 85, FiveSpecials, ChanceList.GiftBoxes);
        Label(5, 120, 200, "On   Board   Powers");
        Field(5, 140, 180, ref GiftBoxSpecialsOnBoard, 100);
        if (Press(300, 290, 80, "Reset"))
            Forget(name =>
                name
                    is nameof(GiftBoxHits)
                        or nameof(GiftBoxSpecialsOnBoard)
                        or nameof(GiftBoxSpecials)
                        or nameof(GiftBoxSpecialChances)
            );
        Back(390, 290, "Menu");
    }

    private void PartyPackWindow()
    {
        Picture(10, 10, "party-pack");
        Field(50, 10, 100, ref PartyPackHits, 100);
        Label(10, 60, 400, "Gift   pack   powers   probability:");
        SpecialToggles(10, 85, FiveSpecials, ChanceList.PartyPacks);
        Label(10, 180, 400, "On   Board   Powers");
        Field(10, 205, 170, ref PartyPackSpecialsOnBoard, 100);
        Back(210, 285, "Back");
    }

    private void CandyBagWindow()
    {
        Label(10, 50, 200, "Candybag powers");
        SpecialToggles(45, 77, FiveSpecials, ChanceList.CandyBags);
        if (Press(340, 260, 80, "Reset"))
            Forget(name => name is nameof(CandyBagSpecials) or nameof(CandyBagSpecialChances));
        Back(340, 285, "Back");
    }
}
