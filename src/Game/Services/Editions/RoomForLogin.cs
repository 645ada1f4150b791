using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stands on a login button that some telephones have at the lower edge of the start screen. While that is shown, the
/// buttons above it move up to make room.
/// </summary>
public sealed class RoomForLogin : Component
{
    /// <summary>Heights of the other buttons without the login button.</summary>
    private const float PlayHeight = 283,
        GiftEventHeight = 200;

    /// <summary>Their heights above it. The play button makes room for the one of the gifts, too, if that is
    /// there.</summary>
    private const float RaisedPlayHeight = 315,
        RaisedPlayHeightAboveGifts = 375,
        RaisedGiftEventHeight = 292;

    public SceneObject? PlayButton,
        GiftEventButton;

    protected override void OnEnable()
    {
        // If the event ends while this is shown, the play button stays where it is.
        var isGiftEventShown = LevelGiftEventClock.Instance.RemainingTime > 0;
        Place(isGiftEventShown ? RaisedPlayHeightAboveGifts : RaisedPlayHeight, RaisedGiftEventHeight);
    }

    protected override void OnDisable() => Place(PlayHeight, GiftEventHeight);

    private void Place(float playHeight, float giftEventHeight)
    {
        if (PlayButton != null)
            PlayButton.AnchoredPosition = new Vector2(0, playHeight);
        if (GiftEventButton != null)
            GiftEventButton.AnchoredPosition = new Vector2(0, giftEventHeight);
    }
}
