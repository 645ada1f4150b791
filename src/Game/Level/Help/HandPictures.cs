using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The two looks of a hand that shows a move: its own picture is the raised hand, its first child's the pressing one.</summary>
internal static class HandPictures
{
    internal static void Prepare(SceneObject hand, string pressingSprite)
    {
        var pressing = Pressing(hand);
        if (pressing != null && pressingSprite.Length > 0) pressing.Sprite = pressingSprite;
    }

    /// <summary>The wrist goes to the right: straight down it lies on the sweet below.</summary>
    internal static void Lean(SceneObject hand)
    {
        foreach (var picture in (ImageView?[])[hand.Get<ImageView>(), Pressing(hand)])
        {
            if (picture == null) continue;
            picture.Sprite += "-lean";
            picture.SetNativeSize();
        }
    }

    internal static void Press(SceneObject hand, bool pressed)
    {
        hand.Require<ImageView>().Enabled = !pressed;
        var pressing = Pressing(hand);
        if (pressing != null) pressing.Enabled = pressed;
    }

    /// <summary>The drag itself; calls "ReturnHand" with the argument.</summary>
    internal static TweenArgs Drag(Vector2 to, SceneObject onCompleteTarget, object? argument) => new()
    {
        X = to.X,
        Y = to.Y,
        IsLocal = true,
        Delay = 0.2f,
        Time = 0.5f,
        Ease = Ease.Linear,
        OnComplete = nameof(LessonRunner.ReturnHand),
        OnCompleteTarget = onCompleteTarget,
        OnCompleteArgument = argument,
    };

    private static ImageView? Pressing(SceneObject hand) => hand.Children.Count > 0 ? hand.Children[0].Get<ImageView>() : null;
}
