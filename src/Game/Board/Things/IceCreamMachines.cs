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
    /// Machines take turns, whichever of them is due. These are places in the list above: the machine that fills the
    /// next cup, and the one whose light goes on next.
    /// </summary>
    private int nextToFill,
        nextToLight;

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
            : FillInTurn(targets);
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
    /// For each machine whose interval is over there is a cup, which the machine whose turn it is fills. For each whose
    /// interval will be over with the next move, the next light goes on. With two machines that are due every fifth
    /// move, two cups come then.
    /// </summary>
    private bool FillInTurn(List<Cell> targets)
    {
        var isAnyFilled = false;
        foreach (var interval in IceCreamMachinesOnBoard.ConvertAll(machine => machine.CountOf(Interval) ?? 0))
        {
            if (MoveIntervals.IsDue(interval, MovesMade))
            {
                isAnyFilled |= Fill(IceCreamMachinesOnBoard[nextToFill], targets);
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
        nextToFill = After(nextToFill);
        nextToLight = nextToFill;
    }

    private int After(int machine) => (machine + 1) % IceCreamMachinesOnBoard.Count;

    /// <summary>A frog may have landed on one.</summary>
    private void ForgetLostMachines()
    {
        IceCreamMachinesOnBoard.RemoveAll(machine => machine == null || !machine.IsKind(PieceKind.IceCreamMachine));
        if (IceCreamMachinesOnBoard.Count == 0)
            return;
        nextToFill %= IceCreamMachinesOnBoard.Count;
        nextToLight %= IceCreamMachinesOnBoard.Count;
    }

    private void LightNext()
    {
        IceCreamMachinesOnBoard[nextToLight].ShowPart(RedLight, true);
        // The light has no sound of its own.
        StartClip(BoardClips.Instance.IceBagGiftDone);
        nextToLight = After(nextToLight);
    }

    /// <param name="targets">Sweets that a cup may replace. The one that is chosen leaves the list.</param>
    /// <returns>Whether there was a sweet left to replace.</returns>
    private bool Fill(SceneObject machine, List<Cell> targets)
    {
        machine.ShowPart(RedLight, false);
        if (targets.Count == 0)
            return false;

        var usual = (Target: targets[0], Colour: Board.IceCreamCups.PickColour());
        var (target, colour) = FirstCupOfLesson(targets) ?? usual;
        targets.Remove(target);
        StartRoutine(Board.IceCreamDelivery.Run(machine.Require(Figure), colour, target));
        return true;
    }

    /// <returns>Null in other levels, and for all later cups.</returns>
    private (Cell Target, int Colour)? FirstCupOfLesson(List<Cell> targets)
    {
        if (UserProfile.CurrentLevel != LessonLevel || hasLessonHadCup)
            return null;
        hasLessonHadCup = true;
        var target = targets.Find(cell => (cell.Row, cell.Column) == FirstCupPlace) ?? targets[0];
        return (target, FirstCupColour);
    }
}
