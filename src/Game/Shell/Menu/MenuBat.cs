using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets a bat cross the menu now and then. It stays away while the very first level is played.</summary>
public sealed class MenuBat : Component
{
    private const float FirstDelay = 1,
        FlightTime = 5;

    public SceneObject? Bat;

    /// <summary>Seconds from one flight to the next.</summary>
    public float Delay = 11;

    protected override void OnEnable() => HideBat();

    protected override void OnStart() => CallRepeating(nameof(ShowBat), FirstDelay, Delay);

    public void ShowBat()
    {
        var isFirstLevel = Board.Instance != null && UserProfile.CurrentLevel == 1 && !LevelScreen.IsSeasonLevel;
        if (Bat != null && !isFirstLevel)
            Bat.SetActive(true);
        CallLater(nameof(HideBat), FlightTime);
    }

    public void HideBat() => Bat.SetShown(false);
}
