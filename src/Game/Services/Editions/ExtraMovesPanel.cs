using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers extra moves in a panel on the board itself. A touch on one of its buttons shuts the input for a moment.
/// </summary>
public sealed class ExtraMovesPanel : Component
{
    private const float TapPause = 0.5f;

    /// <summary>The panel lies on the board, where touches are found by layers. This one has its buttons.</summary>
    private const int ButtonLayer = 1 << SceneLayers.Flight;

    /// <summary>Names of the buttons in the panel's template.</summary>
    private static readonly string[] Buttons = ["btn-close-move", "btn-claim"];

    /// <summary>The player has taken the moves. For other editions: this one offers them in a window.</summary>
    public bool IsClaimed;

    protected override void OnEnable() => Touches.Down += OnTouch;

    protected override void OnDisable() => Touches.Down -= OnTouch;

    public void OnClaimButtonClick() => IsClaimed = true;

    private static void OnTouch(Touch touch)
    {
        if (!InputController.IsInputEnabled)
            return;
        var isOnButton = HitArea.At(touch.Position, ButtonLayer) is { } hit && Buttons.Contains(hit.Object.Name);
        if (isOnButton)
            InputController.Instance.DisableInputFor(TapPause);
    }
}
