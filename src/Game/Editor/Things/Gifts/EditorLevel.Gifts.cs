namespace Pelloria.Game;

/// <summary>
/// Gift boxes, party packs and candy bags in the level editor: which specials they hold, and how often each.
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>For each of them on the board, how many hits open it: "5,3".</summary>
    public string PartyPackHits = "0",
        GiftBoxHits = "";

    /// <summary>For each of them on the board, what it holds; empty to leave it to the chances.</summary>
    public string PartyPackSpecialsOnBoard = "",
        GiftBoxSpecialsOnBoard = "";

    public readonly List<ChanceSettings> PartyPackSpecials = ListOf<ChanceSettings>(SpecialCodes.OfPartyPacks.Length);

    public readonly List<ChanceSettings> CandyBagSpecials = ListOf<ChanceSettings>(SpecialCodes.OfMostThings.Length);

    public readonly List<ChanceSettings> GiftBoxSpecials = ListOf<ChanceSettings>(SpecialCodes.OfGiftBoxes.Length);
}
