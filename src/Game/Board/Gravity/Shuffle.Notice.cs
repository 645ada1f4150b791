/*
 * Shows a notice for a shuffle and later scales it away. ShowShuffleNotice hands the notice to its
 * caller, who keeps it, passes it to ShrinkNotice and destroys it afterwards.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Tells the player why the board is shuffled.</summary>
public sealed partial class Shuffle
{
    private const float NoticeShrinkTime = 0.3f;

    /// <summary>
    /// Says that no move is left: in English with a drawn word, in other languages with a written one.
    /// </summary>
    private SceneObject? ShowShuffleNotice()
    {
        var notice = LocaleManager.Instance.IsEnglish ? ShowWord(PraisePopup.NoMoveLeft) : WriteShuffleNotice();
        // Without a notice there is nothing to scale or to place particles at, so callers must
        // accept null.
        if (notice == null)
            return null;
        // Grows from zero width and height to the scale that the notice already has.
        Tween.ScaleFrom(
            notice,
            new TweenArgs
            {
                X = 0,
                Y = 0,
                Time = 0.8f,
                Ease = Ease.OutElastic,
            }
        );
        ParticleSpawner.ParticlePool.Spawn("Texts", position: notice.Position);
        ParticleSpawner.ParticlePool.Spawn("delicious", position: notice.Position);
        return notice;
    }

    /// <summary>
    /// Only starts the tween: the caller has to wait NoticeShrinkTime before destroying the notice,
    /// or the shrinking is cut short.
    /// </summary>
    private static void ShrinkNotice(SceneObject notice) =>
        Tween.ScaleTo(
            notice,
            new TweenArgs
            {
                X = 0,
                Y = 0,
                Time = NoticeShrinkTime,
                Ease = Ease.InSine,
            }
        );

    private static SceneObject? WriteShuffleNotice()
    {
        var notice = Templates.Load("Prefabs/GamePlay/noPossibleMoveText")?.Spawn(LevelController.Instance!.BoardRoot);
        // Relative to BoardRoot, so x and y of 0 are that root's origin.
        if (notice != null)
            notice.LocalPosition = new Vector3(0, 0, -600);
        return notice;
    }
}
