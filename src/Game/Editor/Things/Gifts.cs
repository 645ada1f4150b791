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

    public readonly List<ChanceSettings> PartyPackSpecials = ListOf<ChanceSettings>(
        ChanceList.SevenSpecialCodes.Length
    );

    public readonly List<ChanceSettings> CandyBagSpecials = ListOf<ChanceSettings>(ChanceList.FiveSpecialCodes.Length);

    public readonly List<ChanceSettings> GiftBoxSpecials = ListOf<ChanceSettings>(ChanceList.GiftBoxCodes.Length);
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList CandyBags = new(
        "CandyBagPowerList",
        "CandyBagPowerProb",
        level => level.CandyBagSpecials,
        FiveSpecialCodes
    );

    internal static readonly ChanceList PartyPacks = new(
        "SurprisePowerList",
        "SurprisePowerProb",
        level => level.PartyPackSpecials,
        SevenSpecialCodes
    );

    internal static readonly ChanceList GiftBoxes = new(
        "giftPowerList",
        "giftPowerProb",
        level => level.GiftBoxSpecials,
        GiftBoxCodes
    )
    {
        OldCode = (Old: 9, New: 12),
    };
}

public sealed partial class GameEditor
{
    private void GiftBoxWindow()
    {
        Label(5, 27, 115, "On Board Counter");
        Field(120, 27, 180, ref GiftBoxHits);
        Label(45, 60, 150, "Power Probablity");
        SpecialToggles(45, 85, ChanceList.GiftBoxes);
        Label(5, 120, 200, "On   Board   Powers");
        Field(5, 140, 180, ref GiftBoxSpecialsOnBoard);
        if (Press(300, 290, 80, "Reset"))
            AskAndReset(nameof(GiftBoxHits), nameof(GiftBoxSpecialsOnBoard), nameof(GiftBoxSpecials));
        Back(390, 290, "Menu");
    }

    private void PartyPackWindow()
    {
        Picture(10, 10, "party-pack");
        Field(50, 10, 100, ref PartyPackHits);
        Label(10, 60, 400, "Gift   pack   powers   probability:");
        SpecialToggles(10, 85, ChanceList.PartyPacks);
        Label(10, 180, 400, "On   Board   Powers");
        Field(10, 205, 170, ref PartyPackSpecialsOnBoard);
        Back(210, 285, "Back");
    }

    private void CandyBagWindow()
    {
        Label(10, 50, 200, "Candybag powers");
        SpecialToggles(45, 77, ChanceList.CandyBags);
        if (Press(340, 260, 80, "Reset"))
            AskAndReset(nameof(CandyBagSpecials));
        Back(340, 285, "Back");
    }
}
