using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Good bugs sleep, wake up one move before they go, and fly away when they are free.</summary>
public sealed partial class Creatures
{
    private int bugPosCounter;
    private TextView? bugPosTxt;

    /// <summary>Moves between two jumps.</summary>
    private int posBugInterval;

    private sealed class GoodBugBehaviour : CreatureBehaviour
    {
        private const string Glow = "Angle/parent/bug_glow_red";

        internal override string Mark => ",bugP";

        internal override string SmallFigure => "Positive_bug_small";

        internal override int Interval(GamePlay board) => board.Creatures.posBugInterval;

        internal override void Dress(GamePlay board, SceneObject creature, bool fromEgg)
        {
            var look = GamePlay.Dress(creature, "GamePlay/GamePlay/objects/Positve_area/Positive_bug", "Angle", new Vector3(0, 0, -2));
            if (look == null) return;
            if (fromEgg) look.ShowPart("angel egg break", true);
            else look.RemovePart("angel egg break");
            if (board.Creatures.posBugInterval == 1) board.StartRoutine(board.Creatures.wakeUp(GoodBug, look));
        }

        internal override void Hurt(GamePlay board, SceneObject creature, BlockManager cell) => creature.ShowPart(Glow, true);

        internal override void Recover(GamePlay board, SceneObject creature) => creature.ShowPart(Glow, false);

        internal override void CountBeaten(GamePlay board, SceneObject creature) => board.Creatures.bugPosCounter++;

        internal override IEnumerator<Wait> Leave(GamePlay board, SceneObject figure, BlockManager cell)
        {
            var (place, columns) = (figure.Position, board.Grid.ColumnCount);
            var half = columns / 2;
            var goesRight = cell._ColumnID != half ? cell._ColumnID < half : columns % 2 == 0 || Chance.Range(0, 2) == 0;
            figure.DoPath([place + new Vector3(0, 3, 0), new Vector3(goesRight ? 10 : -10, 10, place.Z)], 4).SetEase(Ease.OutSine)
                .OnComplete(() => board.Creatures.destroyBug(figure));
            yield break;
        }

        internal override void ShowTakeOff(GamePlay board, SceneObject creature, Vector3 place) =>
            ParticleSpawner.ParticlePool.Spawn("angel move", position: place with { Z = -3 });

        internal override void Settle(SceneObject creature)
        {
            // One that goes with the next move stays awake.
            if (creature.CountOf(Countdown) != 1) Trigger(creature.Find("Angle"), "parent", "sleep");
        }
    }

    private IEnumerator<Wait> wakeUp(int id, SceneObject g)
    {
        yield return Wait.Seconds(0.5f);
        if (id == GoodBug) Trigger(g, "parent", "wakeup");
        else Trigger(g, "negative bug animation", "ReadytoFly");
    }

    /// <summary>Good bugs wake up one move before they go.</summary>
    private void MoveBugWings(int mode)
    {
        if (mode == BadBug) return;
        foreach (var bug in bugContainer)
            if (bug != null && bug.CountOf(Countdown) == 1 && bug.CountOf(CreatureType) == GoodBug) Trigger(bug.Find("Angle"), "parent", "wakeup");
    }
}
