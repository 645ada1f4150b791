/*
 * Gives creatures that are spiders their own figure, sounds, points and jumps, by overriding the
 * hooks of CreatureBehaviour. Dress puts a creature on the SpidersOnBoard list and CountBeaten
 * takes it off, adding to the count that Score turns into points and resets. Animations go through
 * SpiderIn to the Spider component, and are skipped where there is none.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What spiders do in their own way, where all creatures do something, such as jumping or taking a hit.
/// </summary>
public sealed partial class Spiders
{
    private static Spider? SpiderIn(SceneObject creature) =>
        creature.Find("SpiderObject") is { } figure ? figure.Get<Spider>() : null;

    internal sealed class SpiderBehaviour : CreatureBehaviour
    {
        internal override string Mark => ",spider";

        internal override string SmallFigure => "SpiderSmall";

        internal override int JumpPoints => 500;

        internal override void Dress(Board board, SceneObject creature, bool fromEgg)
        {
            Board.Dress(creature, "GamePlay/SpiderObject", "SpiderObject", new Vector3(0, 0, -1.01f));
            board.Spiders.SpidersOnBoard.Add(creature);
        }

        /// <summary>
        /// The points are added at each call, even if no figure is found to play the hit.
        /// </summary>
        internal override void Hurt(Board board, SceneObject creature, Cell cell)
        {
            if (SpiderIn(creature) is var spider && spider != null)
                spider.TakeHit();
            board.AddPoints(1000);
        }

        internal override void Recover(Board board, SceneObject creature)
        {
            if (SpiderIn(creature) is var spider && spider != null)
                spider.Recover();
        }

        /// <summary>
        /// Remove is true only while the creature is listed, so a second call for it counts
        /// nothing. Two beaten in one move give 5000 * 3 = 15000 in Score.
        /// </summary>
        internal override void CountBeaten(Board board, SceneObject creature)
        {
            if (board.Spiders.SpidersOnBoard.Remove(creature))
                board.Spiders.spidersBeatenInMove++;
        }

        internal override IEnumerator<Wait> Leave(Board board, SceneObject figure, Cell cell)
        {
            if (SpiderSounds.Instance != null)
                board.StartClip(SpiderSounds.Instance.SpiderDeath);
            // The figure stays for 0.8 seconds before it is destroyed.
            yield return Wait.Seconds(0.8f);
            EngineObject.Destroy(figure);
        }

        /// <summary>
        /// Without a figure the result is 0; otherwise it is longer with a laugh, as Move also
        /// waits longer then.
        /// </summary>
        internal override float Crouch(Board board, SceneObject creature)
        {
            if (SpiderIn(creature) is not { } spider || spider == null)
                return 0;
            spider.Play(board.Spiders.ShouldSpiderLaugh ? Spider.Movement.Laugh : Spider.Movement.JumpUp);
            return board.Spiders.ShouldSpiderLaugh ? 1.5f : 0.37f;
        }

        /// <summary>
        /// Passing its present Z keeps the creature at its own depth.
        /// </summary>
        internal override void Jump(SceneObject creature, Cell to) => LetJump(creature, to, creature.Position.Z);

        internal override void ShowLanding(Board board, SceneObject creature)
        {
            if (SpiderIn(creature) is var spider && spider != null)
                spider.Play(Spider.Movement.Land);
        }

        internal override void Settle(SceneObject creature) =>
            creature.LocalPosition = creature.LocalPosition with { Z = 0 };
    }
}
