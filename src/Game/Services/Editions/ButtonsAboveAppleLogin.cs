using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stands on the login button that some telephones have on the start screen. While it is shown, the buttons above it
/// move up.
/// </summary>
public sealed class ButtonsAboveAppleLogin : Component
{
    /// <summary>Heights of the two buttons while the login button is shown below them.</summary>
    private const float RaisedPlayHeight = 315,
        RaisedPlayHeightInEvent = 375,
        RaisedEventHeight = 292;

    /// <summary>Their heights without it.</summary>
    private const float UsualPlayHeight = 283,
        UsualEventHeight = 200;

    public SceneObject? PlayButton,
        GiftEventButton;

    protected override void OnEnable()
    {
        // The play button also makes room for that of the gift event.
        var isEventRunning = LevelGiftEventClock.Instance.RemainingTime > 0;
        Place(isEventRunning ? RaisedPlayHeightInEvent : RaisedPlayHeight, RaisedEventHeight);
    }

    protected override void OnDisable() => Place(UsualPlayHeight, UsualEventHeight);

    private void Place(float playHeight, float eventHeight)
    {
        if (PlayButton != null)
            PlayButton.AnchoredPosition = new Vector2(0, playHeight);
        if (GiftEventButton != null)
            GiftEventButton.AnchoredPosition = new Vector2(0, eventHeight);
    }
}
