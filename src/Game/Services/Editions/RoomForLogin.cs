using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stands on a login button that some telephones have at the lower edge of the start screen. While that is shown, the
/// buttons above it move up to make room.
/// </summary>
public sealed class RoomForLogin : Component
{
    public SceneObject? PlayButton,
        GiftEventButton;

    protected override void OnEnable()
    {
        const float playHeight = 315,
            playHeightAboveGifts = 375,
            giftEventHeight = 292;
        var isGiftEventShown = LevelGiftEventClock.Instance.RemainingTime > 0;
        Place(isGiftEventShown ? playHeightAboveGifts : playHeight, giftEventHeight);
    }

    protected override void OnDisable()
    {
        const float playHeight = 283,
            giftEventHeight = 200;
        Place(playHeight, giftEventHeight);
    }

    private void Place(float playHeight, float giftEventHeight)
    {
        if (PlayButton != null)
            PlayButton.AnchoredPosition = new Vector2(0, playHeight);
        if (GiftEventButton != null)
            GiftEventButton.AnchoredPosition = new Vector2(0, giftEventHeight);
    }
}
