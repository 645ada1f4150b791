using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets something fall in the background of the main menu during a season: rose petals around Valentine's day, or else
/// what the menu always has.
/// </summary>
public sealed class MenuParticles : Component
{
    /// <summary>Seconds after the game is loaded.</summary>
    private const float Delay = 3;

    /// <summary>Parts of the menu's template. The petals are among the heavenly ones.</summary>
    private const string Usual = "main_menu_particles",
        Heavenly = "heaven particle",
        RosePetals = "heaven particle/rose patels";

    protected override void OnStart() => StartRoutine(ShowOnceLoaded());

    private IEnumerator<Wait> ShowOnceLoaded()
    {
        while (!MenuPlay.IsGameLoaded)
            yield return Wait.Frame;
        if (Seasons.AreOn && !IsSeasonWithoutParticles)
            CallLater(nameof(EnableParticles), Delay);
    }

    /// <summary>At Halloween and Easter the menu keeps what its template shows.</summary>
    private static bool IsSeasonWithoutParticles =>
        Seasons.Current.Contains("Halloween") || Seasons.Current.Contains("Easter");

    public void EnableParticles()
    {
        var hasPetals = Seasons.Current.Contains("Valentine") && Object.Find(RosePetals) != null;
        if (hasPetals)
            Object.ShowPart(RosePetals, isShown: true);
        else
            Object.ShowPart(Heavenly, isShown: false);
        Object.ShowPart(Usual, isShown: !hasPetals);
    }
}
