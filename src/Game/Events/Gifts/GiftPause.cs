using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>While gift boxes are put onto the map, the player can do nothing there.</summary>
internal sealed class GiftPause
{
    public bool IsOn { get; private set; }

    private static MapController Map => MapController.Instance!;

    /// <param name="locksScrolling">The player can't scroll the road either.</param>
    public void Start(bool locksScrolling)
    {
        InputController.Instance.DisableInput();
        IsOn = true;
        if (locksScrolling)
            SetScrolling(false);
    }

    public void End()
    {
        SetScrolling(true);
        // There is none any more if the game is closed while boxes fall.
        if (InputController.HasInstance)
            InputController.Instance.EnableInput();
        IsOn = false;
        // The new boxes would cover the player's pin.
        if (Map.PlayerPin != null)
            Map.PlayerPin.Object.SetLastSibling();
    }

    private static void SetScrolling(bool isOn)
    {
        if (Map.Ground != null && Map.Ground.Get<ScrollView>() is { } view)
            view.Enabled = isOn;
    }
}
