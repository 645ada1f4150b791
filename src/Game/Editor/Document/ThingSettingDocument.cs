namespace Pelloria.Game;

/// <summary>
/// Writes the settings of single things (<see cref="ThingSetting"/>), if the level has these things. The order of the
/// format puts some elements of other classes between them.
/// </summary>
internal static class ThingSettingDocument
{
    /// <param name="has">Says which things the level has. Settings of others are not written.</param>
    internal static void Write(WrittenDocument document, EditorLevel level, Presence has)
    {
        foreach (var setting in ThingSetting.All.Where(setting => has[setting.Thing]))
        {
            if (setting.Thing == LevelId.PartyPack)
                document.AddFilled("onBoardPowersGP", level.PartyPackSpecialsOnBoard);
            document.Add(setting.Element, setting.Text(level));
            WriteFurtherElements(document, level, setting.Thing);
        }
    }

    private static void WriteFurtherElements(WrittenDocument document, EditorLevel level, int thing)
    {
        switch (thing)
        {
            case LevelId.IceBags:
                document.Add("ColorDiamondExitCol", level.IceBagExitColumns);
                break;
            case LevelId.PartyPack:
                ChanceDocument.Write(document, ChanceLists.PartyPacks, level);
                break;
            case LevelId.GiftBoxes:
                document.AddFilled("onBoardPowersGift", level.GiftBoxSpecialsOnBoard);
                ChanceDocument.Write(document, ChanceLists.GiftBoxes, level);
                break;
        }
    }
}
