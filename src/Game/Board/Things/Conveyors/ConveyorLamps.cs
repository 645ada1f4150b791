using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Conveyors;

namespace Pelloria.Game;

/// <summary>
/// Lamps beside each row and column that moves by itself (<see cref="Conveyors"/>). They count the moves until it runs,
/// so that the player sees which one comes next. With <see cref="TimedConveyors"/> they stay dark.
/// </summary>
public sealed class ConveyorLamps : BoardThing
{
    private const int LampsOfLane = 4;

    /// <summary>Parts of the lamps beside a lane, with their numbers from 1 on.</summary>
    private const string Lamp = "light",
        BlinkingLamp = "lightingAnim";

    private static SceneObject? LampsOf(Lane lane) =>
        LevelController.Instance!.BoardRoot!.Find(LaneLook.NameOfLamps(lane));

    /// <summary>The lamps of the lanes in which these cells lie.</summary>
    internal List<SceneObject?> Beside(List<Cell> cells)
    {
        var lanes = Board.Conveyors.Rows.Concat(Board.Conveyors.Columns);
        return [.. lanes.Where(lane => cells.Exists(lane.Contains)).Select(LampsOf)];
    }

    /// <summary>
    /// One lamp is lit three moves before a lane runs, and two are two moves before. In the last move they blink,
    /// and while the lane runs all are lit.
    /// </summary>
    /// <param name="movesLeft">0 in the move in which it runs; null if it never does.</param>
    internal void CountDown(Lane lane, int? movesLeft)
    {
        var lamps = LampsOf(lane);
        if (lamps == null)
            return;
        switch (movesLeft)
        {
            case 3:
                LightLamps(lamps, 1);
                break;
            case 2:
                LightLamps(lamps, 2);
                break;
            case 1:
                LightLamps(lamps, 0);
                StartRoutine(BlinkLamps(lamps));
                break;
            case 0:
                StopBlinking(lamps);
                LightLamps(lamps, LampsOfLane);
                break;
        }
    }

    /// <summary>
    /// Begins the count-down before the first run of these lanes, and after each one. Those that run with every move
    /// have none, so their lamps blink at once.
    /// </summary>
    internal void Reset(List<Lane> lanes)
    {
        foreach (var lane in lanes)
        {
            var lamps = LampsOf(lane);
            if (lamps == null)
                continue;
            LightLamps(lamps, 0);
            var runsWithEveryMove = Board.Conveyors.RunByMoves && lane.Interval == 1;
            if (runsWithEveryMove)
                StartRoutine(BlinkLamps(lamps));
        }
    }

    private static void LightLamps(SceneObject lamps, int count)
    {
        for (var lamp = 1; lamp <= LampsOfLane; lamp++)
            SetPicture(lamps.Find(Lamp + FormatNumber(lamp)), lamp <= count ? "light-enable" : "light-disable");
    }

    private static void StopBlinking(SceneObject lamps)
    {
        for (var lamp = 1; lamp <= LampsOfLane; lamp++)
            lamps.RemovePart(BlinkingLamp + FormatNumber(lamp));
    }

    private IEnumerator<Wait> BlinkLamps(SceneObject lamps)
    {
        for (var i = 1; i <= LampsOfLane; i++)
        {
            yield return Wait.Seconds(0.1f);
            if (lamps == null)
                yield break;
            if (lamps.Find(Lamp + FormatNumber(i)) is not { } lamp)
                continue;
            var blink = AddPart(
                lamps,
                "Prefabs/GamePlay/lightBlinkAnim",
                BlinkingLamp + FormatNumber(i),
                lamp.LocalPosition - new Vector3(0, 0, 0.001f)
            );
            if (blink != null)
                blink.LocalAngle = lamp.LocalAngle;
        }
    }
}
