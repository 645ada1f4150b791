using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stands on the login button that some telephones have on the start screen. While it is shown, the buttons above it
/// move up.
/// </summary>
public sealed class ButtonsAboveAppleLogin : Component
{
    public SceneObject? PlayButton,
        GiftEventButton;

    protected override void OnEnable()
    {
        // The play button also makes room for that of the gift event.
        var isEventRunning = LevelGiftEventClock.Instance.RemainingTime > 0;
        Place(playHeight: isEventRunning ? 375 : 315, eventHeight: 292);
    }

    protected override void OnDisable() => Place(playHeight: 283, eventHeight: 200);

    private void Place(float playHeight, float eventHeight)
    {
        if (PlayButton != null)
            PlayButton.AnchoredPosition = new Vector2(0, playHeight);
        if (GiftEventButton != null)
            GiftEventButton.AnchoredPosition = new Vector2(0, eventHeight);
    }
}
