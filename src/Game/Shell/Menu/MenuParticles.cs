using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets something float through the main menu during a season: rose petals around Valentine's day, hearts otherwise.
/// Halloween and Easter have other decorations.
/// </summary>
public sealed class MenuParticles : Component
{
    /// <summary>Seconds after the game is loaded.</summary>
    private const float Delay = 3;

    /// <summary>Parts of the menu's template.</summary>
    private const string Petals = "petals",
        Hearts = "hearts";

    private static bool HasSeasonParticles =>
        Seasons.AreOn && !Seasons.Current.Contains("Halloween") && !Seasons.Current.Contains("Easter");

    /// <summary>The game is loaded: the menu has time for decoration.</summary>
    internal void ShowInSeason()
    {
        if (HasSeasonParticles)
            CallLater(nameof(Show), Delay);
    }

    public void Show()
    {
        var isValentine = Seasons.Current.Contains("Valentine");
        Object.ShowPart(Petals, isValentine);
        Object.ShowPart(Hearts, !isValentine);
    }
}
