using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers extra moves in a panel on the board itself. A touch on one of its buttons shuts the input for a moment.
/// </summary>
public sealed class ExtraMovesPanel : Component
{
    private const float TapPause = 0.5f;

    /// <summary>The panel's buttons lie on this layer alone.</summary>
    private const int FlightMask = 1 << SceneLayers.Flight;

    private static readonly string[] Buttons = ["btn-close-move", "btn-claim"];

    /// <summary>The player has taken the moves.</summary>
    public bool IsClaimed;

    protected override void OnEnable() => Touches.Down += OnTouch;

    protected override void OnDisable() => Touches.Down -= OnTouch;

    public void OnClaimButtonClick() => IsClaimed = true;

    private static void OnTouch(Touch touch)
    {
        if (!InputController.IsInputEnabled)
            return;
        var isOnButton = HitArea.At(touch.Position, FlightMask) is { } hit && Buttons.Contains(hit.Object.Name);
        if (isOnButton)
            InputController.Instance.DisableInputFor(TapPause);
    }
}
