using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>An icon of a catalogue, named like its game: takes the frame when its game is the chosen one.</summary>
public sealed class CatalogueIcon : Component
{
    protected override void OnEnable() => GameCatalogue.OnGameSelected += OnGameSelected;

    protected override void OnDisable() => GameCatalogue.OnGameSelected -= OnGameSelected;

    public void OnGameSelected(string gameId, string sectionName)
    {
        var catalogue = GameCatalogue.Instance;
        if (catalogue != null && string.Equals(gameId, Object.Name, StringComparison.OrdinalIgnoreCase)) catalogue.MoveFrameTo(Object, sectionName);
    }
}
