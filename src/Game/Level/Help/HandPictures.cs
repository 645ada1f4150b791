using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The two looks of a hand that shows a move: its own picture is the raised hand, that of its first child the pressing
/// one. Its child "hand" moves a little by itself until the hand is led.
/// </summary>
internal static class HandPictures
{
    /// <summary>Takes the hand over from its own little movement.</summary>
    /// <param name="box">Knows the picture of the pressing hand.</param>
    internal static void Prepare(SceneObject hand, SceneObject? box)
    {
        var pressing = Pressing(hand);
        if (pressing != null && box != null && box.Get<helpBox>() is { } pictures) pressing.Sprite = pictures.handDownSprite;
        var idle = hand.Find("hand");
        var animation = idle == null ? null : idle.Get<FrameAnimation>();
        if (animation == null) return;
        animation.Stop();
        animation.Enabled = false;
    }

    internal static void Press(SceneObject hand, bool pressed)
    {
        hand.Require<ImageView>().Enabled = !pressed;
        var pressing = Pressing(hand);
        if (pressing != null) pressing.Enabled = pressed;
    }

    private static ImageView? Pressing(SceneObject hand) => hand.Children.Count > 0 ? hand.Children[0].Get<ImageView>() : null;
}
