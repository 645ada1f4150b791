using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers the player more moves on the board itself, without a window. A touch on one of its buttons shuts the input
/// for a moment, so that a second one does not reach the sweets below. Other editions have this panel.
/// </summary>
public sealed class ExtraMovesPanel : Component
{
    /// <summary>The layer on which the buttons lie, as a mask.</summary>
    private const int ButtonLayers = 1 << SceneLayers.Flight;

    /// <summary>Their names in the panel's template.</summary>
    private static readonly string[] Buttons = ["btn-close-move", "btn-claim"];

    /// <summary>The player has taken the moves.</summary>
    public bool IsClaimed { get; private set; }

    public void OnClaimButtonClick() => IsClaimed = true;

    protected override void OnEnable() => Touches.Down += OnTouch;

    protected override void OnDisable() => Touches.Down -= OnTouch;

    private static void OnTouch(Touch touch)
    {
        var touched = HitArea.At(touch.Position, ButtonLayers);
        var isOnButton = touched != null && Buttons.Contains(touched.Object.Name);
        if (isOnButton && InputController.IsInputEnabled)
            InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
    }
}
