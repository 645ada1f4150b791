/*
 * Shows the notice with a growing tween and sparkles, and shrinks it on request; the caller owns
 * the object that Show returns and must destroy it, since Shrink only scales it.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells the player that the board is shuffled because no move is left.</summary>
internal static class ShuffleNotice
{
    /// <summary>
    /// Shuffle.DealPlan waits this long after Shrink, which starts the tween and returns at once.
    /// </summary>
    internal const float ShrinkTime = 0.3f;

    /// <summary>A drawn word in English, and a written one in other languages.</summary>
    internal static SceneObject? Show()
    {
        var notice = LocaleManager.Instance.IsEnglish ? PraisePopup.Open(PraisePopup.NoMoveLeft) : Write();
        // Without a notice the shuffle still runs: its callers check for null before they shrink
        // or destroy it.
        if (notice == null)
            return null;
        var growing = new TweenArgs
        {
            X = 0,
            Y = 0,
            Time = 0.8f,
            Ease = Ease.OutElastic,
        };
        // Zero is where the scale starts; it ends at the one the notice has now.
        Tween.ScaleFrom(notice, growing);

        foreach (var sparkle in (string[])["Texts", "delicious"])
            ParticleSpawner.ParticlePool.Spawn(sparkle, position: notice.Position);
        return notice;
    }

    internal static void Shrink(SceneObject notice)
    {
        var shrinking = new TweenArgs
        {
            X = 0,
            Y = 0,
            Time = ShrinkTime,
            Ease = Ease.InSine,
        };
        Tween.ScaleTo(notice, shrinking);
    }

    private static SceneObject? Write()
    {
        const float beforeBoard = -600;
        var notice = Templates.Load("Prefabs/GamePlay/noPossibleMoveText")?.Spawn(LevelController.Instance!.BoardRoot);
        if (notice != null)
            notice.LocalPosition = new Vector3(0, 0, beforeBoard);
        return notice;
    }
}
