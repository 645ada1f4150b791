using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ice-cream machines never move. Every few moves one of them fills one of the <see cref="IceCreamCups"/>, which takes
/// the place of a plain sweet. The red light of a machine tells that the next move brings a cup.
/// </summary>
public sealed class IceCreamMachines : ThingOnBoard
{
    internal static ThingRules Rules => new(HammerProof | Post | Heavy | BlocksIceBags | BlocksCandyBags | KeepsFrogsOff | KeepsStonesOff)
    {
        Forms =
        [
            new(LevelId.IceCreamMachine, "machine-body", at => at.Board.IceCreamMachines.MakeMachine(at.Piece))
            {
                Counts = new("IceCreamFillerInterval", board => board.IceCreamMachines.cupIntervals),
            },
        ],
    };

    /// <summary>The figure of a machine, and the light on it.</summary>
    private const string Figure = "IceCreamFillerMachine",
        RedLight = Figure + "/img-red-light";

    /// <summary>The text in which a machine remembers the moves between two of its cups.</summary>
    private const string Interval = "interval";

    private const int UsualInterval = 5;

    /// <summary>
    /// The level of the lesson about machines. Its text speaks of the first cup, which therefore has a fixed place and
    /// colour.
    /// </summary>
    private const int LessonLevel = 321,
        FirstCupColour = 7;

    private static readonly (int Row, int Column) FirstCupPlace = (5, 4);

    /// <summary>
    /// What the level says of the machines that have not been made yet: the moves between two cups of each.
    /// </summary>
    private readonly List<int> cupIntervals = [];

    public readonly List<SceneObject> IceCreamMachinesOnBoard = [];

    /// <summary>
    /// Machines take turns. These are places in the list above: the machine that fills the next cup, and the one whose
    /// light goes on next.
    /// </summary>
    private int nextMachine,
        nextWarningLight;

    /// <summary>The first cup of the lesson has come. Those after it come anywhere.</summary>
    private bool hasLessonHadCup;

    private void MakeMachine(SceneObject piece)
    {
        Dress(piece, "GamePlay/yogurt_machine", Figure, new Vector3(0, 0, -1));
        Remember(piece, Interval, TakeFirst(cupIntervals) ?? UsualInterval);
        piece.Name += ",IceFiller";
        piece.SetKind(PieceKind.IceCreamMachine);
        IceCreamMachinesOnBoard.Add(piece);
    }

    /// <summary>After a move, the machines that are due fill their cups, which then take the place of sweets.</summary>
    internal IEnumerator<Wait> FillCups()
    {
        if (IceCreamMachinesOnBoard.Count == 0 || IsWon)
            yield break;
        var targets = Board.IceCreamCups.FindTargets();
        ForgetLostMachines();
        if (IceCreamMachinesOnBoard.Count == 0)
            yield break;
        var isAnyFilled = Board.LessonCourse.AsksToAct(LessonActor.IceCreamMachine)
            ? FillAll(targets)
            : FillDue(targets);
        if (!isAnyFilled)
            yield break;
        yield return Wait.Seconds(2.5f);
        yield return StartRoutine(LetPiecesFall(finishMove: false));
    }

    private bool FillAll(List<Cell> targets)
    {
        var isAnyFilled = false;
        foreach (var machine in IceCreamMachinesOnBoard)
            isAnyFilled |= Fill(machine, targets);
        return isAnyFilled;
    }

    /// <summary>
    /// Each machine whose interval is over brings a cup, but not always its own: the machine whose turn it is fills it.
    /// In the same way, each machine whose interval will be over with the next move makes the next one in line light
    /// up.
    /// </summary>
    private bool FillDue(List<Cell> targets)
    {
        var isAnyFilled = false;
        foreach (var interval in IceCreamMachinesOnBoard.ConvertAll(machine => machine.CountOf(Interval) ?? 0))
        {
            if (MoveIntervals.IsDue(interval, MovesMade))
            {
                isAnyFilled |= Fill(IceCreamMachinesOnBoard[nextMachine], targets);
                EndTurn();
            }
            else if (MoveIntervals.IsDue(interval, MovesMade + 1))
                LightNext();
        }

        return isAnyFilled;
    }

    /// <summary>Lights begin again with the machine whose turn it is now.</summary>
    private void EndTurn()
    {
        nextMachine = After(nextMachine);
        nextWarningLight = nextMachine;
    }

    private int After(int machine) => (machine + 1) % IceCreamMachinesOnBoard.Count;

    /// <summary>A frog may have landed on one.</summary>
    private void ForgetLostMachines()
    {
        IceCreamMachinesOnBoard.RemoveAll(machine => machine == null || !machine.IsKind(PieceKind.IceCreamMachine));
        if (IceCreamMachinesOnBoard.Count == 0)
            return;
        nextMachine %= IceCreamMachinesOnBoard.Count;
        nextWarningLight %= IceCreamMachinesOnBoard.Count;
    }

    private void LightNext()
    {
        IceCreamMachinesOnBoard[nextWarningLight].ShowPart(RedLight, true);
        StartClip(BoardClips.Instance.IceBagGiftDone);
        nextWarningLight = After(nextWarningLight);
    }

    /// <param name="targets">Sweets that a cup may replace. The one that is chosen leaves the list.</param>
    /// <returns>Whether there was a sweet left to replace.</returns>
    private bool Fill(SceneObject machine, List<Cell> targets)
    {
        machine.ShowPart(RedLight, false);
        if (targets.Count == 0)
            return false;

        var target = targets[0];
        var colour = Board.IceCreamCups.PickColour();
        var isFirstOfLesson = UserProfile.CurrentLevel == LessonLevel && !hasLessonHadCup;
        if (isFirstOfLesson)
        {
            hasLessonHadCup = true;
            target = targets.Find(cell => (cell.Row, cell.Column) == FirstCupPlace) ?? target;
            colour = FirstCupColour;
        }

        targets.Remove(target);
        StartRoutine(Board.IceCreamDelivery.Run(machine.Require(Figure), colour, target));
        return true;
    }
}
