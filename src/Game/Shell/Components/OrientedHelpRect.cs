using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Holds an element of a help screen in its place for an upright or a wide window. The box of powers has places of its own.</summary>
public sealed class OrientedHelpRect : OrientedRect
{
    private const float EntranceTime = 0.6f;

    protected override void OnEnable()
    {
        base.OnEnable();
        CallLater(nameof(PlacePowerContainer), EntranceTime);
    }

    /// <summary>Once the screen has come in, the box is put in its place for the first time. From then on it follows the window like all others.</summary>
    public void PlacePowerContainer()
    {
        if (Object.Name != "Power-Container") return;
        Object.AnchoredPosition = IsLandscape ? new Vector2(200, -30) : new Vector2(30, -150);
        SetsPosition = true;
    }
}
