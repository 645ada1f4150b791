/*
 * Supplies what is special to bad bugs when the shared creature code makes, hits or moves one.
 * Make dresses the piece and stores its interval as a countdown; Hit calls Hurt at the first hit,
 * and at the second sends a separate small figure away through Leave. In a jump, JumpTo calls
 * ShowTakeOff, ShowLanding and Settle in that order, the last two only if the bug still sits on
 * its target cell. What must last between calls is kept in the board's Creatures or in the visible
 * parts of the bug.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Bad bugs sleep between their jumps, and leave covers over the cells where they sat. No level asks for them.
/// </summary>
public sealed partial class Creatures
{
    private const string BadBugFigure = "Devil/negative bug animation";

    /// <summary>Of bad bugs that jump together only the first one laughs. <see cref="EndJumps"/> clears this.</summary>
    private bool hasBadBugTakenOff;

    /// <summary>Moves from one jump to the next; 0 if bad bugs never jump.</summary>
    private int badBugInterval;

    /// <summary>
    /// One instance in the static Behaviours table serves all bad bugs, so a field in here would be
    /// shared between them.
    /// </summary>
    private sealed class BadBugBehaviour : CreatureBehaviour
    {
        internal override string Mark => ",bugN";

        internal override string SmallFigure => "DevilSmall";

        /// <summary>
        /// Make starts the countdown with this, and MoveDueBugs reloads it when it runs out: with
        /// 3, a bug is due at the third move.
        /// </summary>
        internal override int Interval(Board board) => board.Creatures.badBugInterval;

        internal override void Dress(Board board, SceneObject creature, bool fromEgg)
        {
            var look = Board.Dress(creature, "Popups/Devil", "Devil", new Vector3(0, 0, -2));
            if (look == null)
                return;
            foreach (var part in (string[])["negative bug animation", "devil egg break"])
                look.ShowPart(part, true);
            foreach (var part in (string[])["egg", "body/eggshell", "body/UpperPart"])
                look.ShowPart(part, false);
        }

        internal override void Hurt(Board board, SceneObject creature, Cell cell)
        {
            if (creature.Find(BadBugFigure) is not { } figure)
                return;
            // The active sleep part is the only record of sleep used here; it decides which of two
            // hit faces flashes.
            var isAsleep = figure.Find("negative Zzz") is { ActiveSelf: true };
            if (
                figure.Find(isAsleep ? "sleepHit" : "awakHit") is { } face
                && face.Get<SpriteView>() is var flash
                && flash != null
            )
            {
                // The flash starts opaque, holds for 0.21 seconds and is gone after 0.51.
                flash.Color = Color.White;
                flash.DoFade(0, 0.3f).SetDelay(0.21f).SetEase(Ease.Linear);
            }

            // The swapped bulbs outlast the flash and mark the bug as hurt until Cure swaps them
            // back.
            figure.ShowPart("bulb1", false);
            figure.ShowPart("bulb2", true);
        }

        internal override void Recover(Board board, SceneObject creature)
        {
            if (creature.Find(BadBugFigure) is { } figure)
                board.StartRoutine(Cure(figure));
        }

        internal override void CountBeaten(Board board, SceneObject creature) { }

        internal override IEnumerator<Wait> Leave(Board board, SceneObject figure, Cell cell)
        {
            // Taken before any movement, since the rise goes to an absolute height: from 2 it ends
            // at 2.6.
            var height = figure.Position.Y;
            figure.ShowPart("negative-demon-fly", true);
            figure.DoScale(1.3f, 0.5f).SetEase(Ease.Linear);
            figure.DoMoveY(height + 0.6f, 0.4f).SetEase(Ease.Linear);
            yield return Wait.Seconds(0.4f);
            // The figure may have been destroyed during the wait. If not, it is removed once its
            // fall ends.
            if (figure != null)
                figure.DoMoveY(-10, 1.5f).SetEase(Ease.InCubic).OnComplete(() => board.Creatures.RemoveFigure(figure));
        }

        internal override void ShowTakeOff(Board board, SceneObject creature, Vector3 place)
        {
            if (!board.Creatures.hasBadBugTakenOff)
            {
                // Set even if no laugh follows, so only the first bug to take off asks the
                // spiders.
                board.Creatures.hasBadBugTakenOff = true;
                if (board.Spiders.ShouldSpiderLaugh)
                    ShowFace(creature, laughs: true);
            }

            ParticleSpawner.ParticlePool.Spawn("devil move", position: place with { Z = -6 });
            creature.ShowPart("Devil/negative-demon-fly", true);
        }

        internal override void ShowLanding(Board board, SceneObject creature)
        {
            // With an interval of 1 the bug is due again at the next move, so it is not sent back
            // to idle.
            if (board.Creatures.badBugInterval != 1)
            {
                creature.ShowPart("Devil/negative-demon-move", false);
                Trigger(creature.Find("Devil"), "negative bug animation", "TransitToIdle");
            }

            ShowFace(creature, laughs: false);
        }

        internal override void Settle(SceneObject creature) => creature.ShowPart("Devil/negative-demon-fly", false);

        private static IEnumerator<Wait> Cure(SceneObject figure)
        {
            var cure = AddPart(figure, "Particles/Prefabs/relife bug", "relife bug", new Vector3(0, -0.3f, -0.2f));
            yield return Wait.Seconds(0.8f);
            // The bug can be beaten and its figure destroyed while the cure plays.
            if (figure == null)
                yield break;
            figure.ShowPart("bulb1", true);
            figure.ShowPart("bulb2", false);
            yield return Wait.Seconds(0.3f);
            Destroy(cure);
        }

        private static void ShowFace(SceneObject creature, bool laughs)
        {
            if (creature.Find(BadBugFigure) is not { } figure)
                return;
            figure.ShowPart("had-11", !laughs);
            figure.ShowPart("UpperPart_laugh", laughs);
        }
    }
}
