namespace Pelloria.Game;

/// <summary>
/// Gift boxes, party packs and candy bags in the level editor: which specials they hold, and how often each.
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

// ---- In documents ----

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

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void GiftBoxWindow()
    {
        LabelledField(5, 27, "On Board Counter", labelWidth: 115, ref GiftBoxHits, width: 180);
        Label(45, 60, "Power Probablity", width: 150);
        SpecialToggles(45, 85, ChanceList.GiftBoxes);
        Label(5, 120, "On   Board   Powers", width: 200);
        Field(5, 140, ref GiftBoxSpecialsOnBoard, width: 180);
        if (Button(300, 290, "Reset"))
            AskAndReset(nameof(GiftBoxHits), nameof(GiftBoxSpecialsOnBoard), nameof(GiftBoxSpecials));
        WindowButton(390, 290, "Menu", EditorScreen.Extras);
    }

    private void PartyPackWindow()
    {
        Picture(10, 10, "party-pack");
        Field(50, 10, ref PartyPackHits, width: 100);
        Label(10, 60, "Gift   pack   powers   probability:", width: 400);
        SpecialToggles(10, 85, ChanceList.PartyPacks);
        Label(10, 180, "On   Board   Powers", width: 400);
        Field(10, 205, ref PartyPackSpecialsOnBoard, width: 170);
        WindowButton(210, 285, "Back", EditorScreen.Extras);
    }

    private void CandyBagWindow()
    {
        Label(10, 50, "Candybag powers", width: 200);
        SpecialToggles(45, 77, ChanceList.CandyBags);
        if (Button(340, 260, "Reset"))
            AskAndReset(nameof(CandyBagSpecials));
        WindowButton(340, 285, "Back", EditorScreen.Extras);
    }
}
