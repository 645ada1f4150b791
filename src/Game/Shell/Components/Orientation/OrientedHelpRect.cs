using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Holds an element of a help screen in its place for an upright or a wide window. The box of powers gets its place
/// only when the screen has come in.
/// </summary>
public sealed class OrientedHelpRect : OrientedRect
{
    /// <summary>Name of the object that is the box of powers.</summary>
    private const string PowerBox = "Power-Container";

    private const float EntranceTime = 0.6f;

    /// <summary>Where the box of powers stands until the window's shape changes.</summary>
    private static readonly Vector2 UprightPowerBoxPlace = new(30, -150),
        WidePowerBoxPlace = new(200, -30);

    private bool IsPowerBox => Object.Name == PowerBox;

    protected override void OnEnable()
    {
        base.OnEnable();
        if (IsPowerBox)
            CallLater(nameof(PlacePowerBox), EntranceTime);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // When the screen is shown again, the box has to wait for its entrance once more.
        if (IsPowerBox)
            SetsPosition = false;
    }

    /// <summary>
    /// Once the screen has come in, the box is put in its place for the first time. From then on it follows the window
    /// like all others.
    /// </summary>
    public void PlacePowerBox()
    {
        Object.AnchoredPosition = IsLandscape ? WidePowerBoxPlace : UprightPowerBoxPlace;
        SetsPosition = true;
    }
}
