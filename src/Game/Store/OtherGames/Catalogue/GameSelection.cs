using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>An icon of a catalogue, named like its game: takes the frame when its game is the chosen one.</summary>
public sealed class GameSelection : Component
{
    protected override void OnEnable() => MoreGamesMainMenu.GameSelection += SelectionPopupSet;

    protected override void OnDisable() => MoreGamesMainMenu.GameSelection -= SelectionPopupSet;

    public void SelectionPopupSet(string GameId, string SelectedSectionName)
    {
        var catalogue = MoreGamesMainMenu.instance;
        if (catalogue != null && string.Equals(GameId, Object.Name, StringComparison.OrdinalIgnoreCase)) catalogue.GameSelectionImageSet(Object, SelectedSectionName);
    }
}
