namespace Pelloria.Game;

/// <summary>
/// Writes the settings of single things (<see cref="ThingSetting"/>), if the level has these things. Some things have
/// more elements, which stand before or behind their setting: the game reads documents in any order, but files should
/// only change where the level has changed.
/// </summary>
internal static class ThingSettingDocument
{
    /// <param name="has">Says which things the level has.</param>
    internal static void Write(LevelDocumentBuilder document, EditorLevel level, PresentThings has)
    {
        foreach (var setting in ThingSetting.All.Where(setting => has[setting.Thing]))
            switch (setting.Thing)
            {
                case LevelId.IceBags:
                    WriteSetting(setting);
                    document.Add("ColorDiamondExitCol", level.IceBagExitColumns);
                    break;
                case LevelId.PartyPack:
                    document.AddIfNotEmpty("onBoardPowersGP", level.PartyPackSpecialsOnBoard);
                    WriteSetting(setting);
                    ChanceDocument.Write(document, ChanceLists.PartyPacks, level);
                    break;
                case LevelId.GiftBoxes:
                    WriteSetting(setting);
                    document.AddIfNotEmpty("onBoardPowersGift", level.GiftBoxSpecialsOnBoard);
                    ChanceDocument.Write(document, ChanceLists.GiftBoxes, level);
                    break;
                default:
                    WriteSetting(setting);
                    break;
            }

        void WriteSetting(ThingSetting setting) => document.Add(setting.Element, setting.Text(level));
    }
}
