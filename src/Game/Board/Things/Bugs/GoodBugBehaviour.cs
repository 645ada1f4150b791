using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Good bugs sleep, wake up one move before they jump, and leave gifts where they sat. Goals count them: two hits
/// set one free.
/// </summary>
internal sealed class GoodBugBehaviour : CreatureBehaviour
{
    /// <summary>
    /// The bug's figure below its piece, and the part of it that moves. Templates call good bugs angels, spelled like
    /// this, or positive bugs.
    /// </summary>
    private const string RootName = "Angle",
        Figure = RootName + "/parent";

    private const string Glow = Figure + "/bug_glow_red";

    internal override string WordInName => "bugP";

    internal override string SmallFigure => "Positive_bug_small";

    internal override void ApplyLook(Board board, SceneObject creature, bool fromEgg)
    {
        var look = Board.ReplacePicture(
            creature,
            "GamePlay/GamePlay/objects/Positve_area/Positive_bug",
            RootName,
            new Vector3(0, 0, -2)
        );
        if (look == null)
            return;
        if (fromEgg)
            look.ShowPart("angel egg break", true);
        else
            look.RemovePart("angel egg break");
        var jumpsWithNextMove = board.Creatures.IntervalOf(Creatures.GoodBug) == 1;
        if (jumpsWithNextMove)
            board.StartRoutine(WakeUpLater(creature));
    }

    internal override void Hurt(Board board, SceneObject creature, Cell cell) => creature.ShowPart(Glow, true);

    internal override void Recover(Board board, SceneObject creature) => creature.ShowPart(Glow, false);

    internal override void OnBeaten(Board board, SceneObject creature) => board.Creatures.CountGoodBug();

    internal override IEnumerator<Wait> PlayExit(Board board, SceneObject figure, Cell cell)
    {
        const float time = 4,
            farOutside = 10;
        var start = figure.Position;
        var above = start + new Vector3(0, 3, 0);
        var fliesRight = ShouldFlyRight(board.Grid.ColumnCount, cell.Column);
        var outside = new Vector3(fliesRight ? farOutside : -farOutside, farOutside, start.Z);
        figure.DoPath([above, outside], time).SetEase(Ease.OutSine).OnComplete(() => EngineObject.Destroy(figure));
        // Nothing happens between the start and the end of the flight.
        yield break;
    }

    /// <summary>
    /// A freed bug flies over the middle of the board. From the middle column of an odd number it goes either way.
    /// </summary>
    private static bool ShouldFlyRight(int columns, int column)
    {
        var middle = columns / 2;
        var hasMiddleColumn = columns % 2 == 1;
        if (hasMiddleColumn && column == middle)
            return Chance.Range(0, 2) == 0;
        // The first column of the right half still counts as left.
        return column <= middle;
    }

    internal override void ShowTakeOff(Board board, SceneObject creature, Vector3 place) =>
        ParticleSpawner.ParticlePool.Spawn("angel move", position: place with { Z = -3 });

    internal override void Settle(SceneObject creature)
    {
        // One that jumps again with the next move stays awake.
        if (creature.GetNumber(Creatures.MoveCount) != 1)
            TriggerAnimation(creature, Figure, "sleep");
    }

    internal static void WakeUp(SceneObject creature) => TriggerAnimation(creature, Figure, "wakeup");

    private static IEnumerator<Wait> WakeUpLater(SceneObject creature)
    {
        const float timeToSeeItAsleep = 0.5f;
        yield return Wait.Seconds(timeToSeeItAsleep);
        WakeUp(creature);
    }
}
