using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The two tabs of a catalogue of other games: one opens the games for everybody, the other one those for kids.
/// </summary>
public sealed partial class GameCatalogue
{
    /// <summary>Seconds between a tap on a tab and the change to its section.</summary>
    private const float TabDelay = 0.1f;

    /// <summary>Colours of the texts on the two tabs. Set by the templates.</summary>
    public Color ShownTabColor = Color.White,
        OtherTabColor = Color.White;

    /// <summary>Shows the two tabs, or only a title if there are no games for kids.</summary>
    private void ShowHead()
    {
        var hasTabs = kids.Games.Count > 0;
        foreach (var layout in layouts)
        {
            layout.ShowPart("Head/TopPanel", hasTabs);
            layout.ShowPart("Head/OurGames", !hasTabs);
            layout.ShowPart("Head/MoreLevelsComming", AreAllLevelsCompleted);
        }

        if (Settings.GetInt(CatalogueKeys.KidsTabOpened) == 1)
            HideBadges();
    }

    public void OnEverybodyButtonClick() => TapTab(everybody);

    public void OnKidsButtonClick() => TapTab(kids);

    private void TapTab(CatalogueSection section)
    {
        if (!OtherGameTaps.TryTap())
            return;
        openSection = section;
        Settings.SetText(CatalogueKeys.Tab, section.Name);
        CallLater(nameof(ShowTab), TabDelay);
        CallLater(nameof(PlaceFrame), FrameDelay);
        if (section != kids)
            return;
        Settings.SetInt(CatalogueKeys.KidsTabOpened, 1);
        HideBadges();
    }

    /// <summary>Removes the mark "new" from the tab with games for kids.</summary>
    private void HideBadges() => layouts.ForEach(layout => layout.ShowPart("Head/TopPanel/Child/badge", false));

    private void ShowTab()
    {
        foreach (var section in Sections)
        {
            section.StopTimer();
            foreach (var layout in layouts)
                ShowSection(layout, section.Name, section == openSection);
        }

        openSection.RestartTimer();
        if (openSection.ChosenGame is { Length: > 0 } gameId)
            ShowGame(gameId);
        openSection.MarkPage();
    }

    private void ShowSection(SceneObject layout, string name, bool isShown)
    {
        layout.ShowPart(name, isShown);
        var tab = layout.Require($"Head/TopPanel/{name}");
        tab.Require("Text").Require<TextView>().Color = isShown ? ShownTabColor : OtherTabColor;
        tab.Require<ImageView>().Sprite = isShown ? "tab-chosen" : "tab";
    }
}
