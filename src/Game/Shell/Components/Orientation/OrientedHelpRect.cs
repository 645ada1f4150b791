using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Holds an element of a help screen in its place for an upright or a wide window. The box of powers has places of its
/// own.
/// </summary>
public sealed class OrientedHelpRect : OrientedRect
{
    private const float EntranceTime = 0.6f;

    private bool IsPowerBox => Object.Name == "Power-Container";

    protected override void OnEnable()
    {
        base.OnEnable();
        CallLater(nameof(PlacePowerContainer), EntranceTime);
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
    public void PlacePowerContainer()
    {
        if (!IsPowerBox)
            return;
        Object.AnchoredPosition = IsLandscape ? new Vector2(200, -30) : new Vector2(30, -150);
        SetsPosition = true;
    }
}
