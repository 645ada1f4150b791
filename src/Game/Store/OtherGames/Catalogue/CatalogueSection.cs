using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One of the two sections of a <see cref="GameCatalogue"/>: the games for everybody, or those for kids.
/// </summary>
/// <param name="name">A name of <see cref="CatalogueKeys"/>.</param>
/// <param name="games">In the order in which they are shown.</param>
internal sealed class CatalogueSection(string name, List<OtherGame> games)
{
    internal string Name => name;

    internal List<OtherGame> Games => games;

    /// <summary>The section in each layout, by the layout's name.</summary>
    internal Dictionary<string, CatalogueView> Views { get; } = [];

    /// <summary>Turns the next page when its time has come; null while no page is to turn by itself.</summary>
    internal Routine? PageTimer { get; set; }

    /// <summary>
    /// The id of the game that was chosen last, or of the first one if that game is gone; empty if there are no games.
    /// </summary>
    internal string ChosenGame
    {
        get
        {
            var lastChosen = Settings.GetText(CatalogueKeys.GameOf(name));
            var game = games.Find(game => game.GameId == lastChosen) ?? games.FirstOrDefault();
            return game?.GameId ?? "";
        }
    }
}
