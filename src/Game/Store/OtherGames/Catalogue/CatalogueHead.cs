using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The upper edge of a <see cref="GameCatalogue"/>, in each of its layouts: two tabs, for everybody and for kids, or
/// only a title if there are no games for kids.
/// </summary>
/// <param name="layouts">The catalogue's layouts, each with an object "Head".</param>
/// <param name="openTabColour">The colour of the text on the tab that is open.</param>
/// <param name="otherTabColour">That on the other tab.</param>
internal sealed class CatalogueHead(List<SceneObject> layouts, Color openTabColour, Color otherTabColour)
{
    /// <param name="hasTabs">False: only a title.</param>
    /// <param name="announcesLevels">Says that more levels are on their way.</param>
    internal void Show(bool hasTabs, bool announcesLevels)
    {
        foreach (var layout in layouts)
        {
            layout.ShowPart("Head/TopPanel", hasTabs);
            layout.ShowPart("Head/OurGames", !hasTabs);
            layout.ShowPart("Head/MoreLevelsComming", announcesLevels);
        }
    }

    /// <summary>Removes the mark "new" from the tab with games for kids.</summary>
    internal void HideBadge() => layouts.ForEach(layout => layout.ShowPart("Head/TopPanel/Child/badge", false));

    /// <param name="section">A name of <see cref="CatalogueKeys"/>.</param>
    internal void MarkTab(string section, bool isOpen)
    {
        foreach (var layout in layouts)
        {
            var tab = layout.Require($"Head/TopPanel/{section}");
            tab.Require("Text").Require<TextView>().Color = isOpen ? openTabColour : otherTabColour;
            tab.Require<ImageView>().Sprite = isOpen ? "tab-chosen" : "tab";
        }
    }
}
