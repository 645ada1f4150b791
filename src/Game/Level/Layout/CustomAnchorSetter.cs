using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Holds an element of the level's screen at its place for the window's shape.</summary>
public sealed class CustomAnchorSetter : OrientedRect
{
    public void UpdateForPowerPanel()
    {
        doUpdatePosition = !IsPausedPowerPanel;
        if (!doUpdatePosition) Object.AnchoredPosition = PausedPlace;
    }

    /// <summary>Back from where a pause has put it.</summary>
    public void ReturnToPlace()
    {
        if (doUpdatePosition) Object.AnchoredPosition = base.Place;
    }

    protected override Vector2 Place => IsPausedPowerPanel ? PausedPlace : base.Place;

    private bool IsPausedPowerPanel => Object.Name == "Powers-Panel" && GamePlayUI.instance != null && GamePlayUI.instance.isGamePaused;

    private static Vector2 PausedPlace => IsWide ? new Vector2(500, -125) : new Vector2(0, -250);
}
