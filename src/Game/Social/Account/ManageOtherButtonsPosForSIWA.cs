using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Another way to log in takes room on the start screen: while it is shown, the buttons there move up.</summary>
public sealed class ManageOtherButtonsPosForSIWA : Component
{
    public SceneObject? BtnPlayRect, BtnGiftEventRect;

    protected override void OnEnable() => Place(LevelGiftEventTimerController.Instance.RemainingTime > 0 ? 375 : 315, 292);

    protected override void OnDisable() => Place(283, 200);

    private void Place(float play, float giftEvent)
    {
        if (BtnPlayRect != null) BtnPlayRect.AnchoredPosition = new Vector2(0, play);
        if (BtnGiftEventRect != null) BtnGiftEventRect.AnchoredPosition = new Vector2(0, giftEvent);
    }
}
