namespace Pelloria.Game;

/// <summary>
/// Writes the settings of single things (<see cref="ThingSetting"/>), if the level has these things.
/// </summary>
internal static class ThingSettingDocument
{
    /// <param name="has">Says which things the level has.</param>
    internal static void Write(LevelDocumentBuilder document, EditorLevel level, PresentThings has)
    {
        foreach (var setting in ThingSetting.All.Where(setting => has[setting.Thing]))
            switch (setting.Thing)
            {
                // The game reads elements in any order. They keep that of existing files, so that a saved file only
                // differs where the level was changed.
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
