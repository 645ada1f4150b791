using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the hand that shows a move to the player its two looks: its own picture is the raised hand, and that of its
/// first child the pressing one.
/// </summary>
internal static class HandPictures
{
    internal static void Prepare(SceneObject hand, string pressingSprite)
    {
        var pressing = FindPressedImage(hand);
        if (pressing != null && pressingSprite.Length > 0)
            pressing.Sprite = pressingSprite;
    }

    /// <summary>
    /// Takes pictures with the wrist to the right, for a drag downwards. An upright arm would hide the sweet below. To
    /// be called once for each hand.
    /// </summary>
    internal static void Lean(SceneObject hand)
    {
        foreach (var picture in (ImageView?[])[hand.Get<ImageView>(), FindPressedImage(hand)])
        {
            if (picture == null)
                continue;
            picture.Sprite += "-lean";
            picture.SetNativeSize();
        }
    }

    /// <summary>Shows one of the two pictures.</summary>
    internal static void SetPressed(SceneObject hand, bool pressed)
    {
        hand.Require<ImageView>().Enabled = !pressed;
        var pressing = FindPressedImage(hand);
        if (pressing != null)
            pressing.Enabled = pressed;
    }

    private static ImageView? FindPressedImage(SceneObject hand) =>
        hand.Children.Count > 0 ? hand.Children[0].Get<ImageView>() : null;
}
