using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The upper edge of a <see cref="GameCatalogue"/>: two tabs, for everybody and for kids, or only a title if there are
/// no games for kids. The parts are in the template CatalogueHead.
/// </summary>
public sealed class CatalogueHead : Component
{
    private const string Title = "OurGames";

    /// <param name="openTab">A name of <see cref="CatalogueKeys"/>.</param>
    /// <param name="hasTabs">False: only a title.</param>
    internal void Show(string openTab, bool hasTabs)
    {
        Object.ShowPart("TopPanel", hasTabs);
        Object.ShowPart(Title, !hasTabs);
        MarkTab(CatalogueKeys.Everybody, openTab);
        MarkTab(CatalogueKeys.Kids, openTab);

        // A mark "new", until the player has looked at the games for kids.
        var hasOpenedKidsTab = Settings.GetInt(CatalogueKeys.KidsTabOpened) == 1;
        Object.ShowPart($"TopPanel/{CatalogueKeys.Kids}/badge", !hasOpenedKidsTab);
    }

    private void MarkTab(string tab, string openTab) =>
        Object.Require($"TopPanel/{tab}").Require<ImageView>().Sprite = tab == openTab ? "tab-chosen" : "tab";
}
