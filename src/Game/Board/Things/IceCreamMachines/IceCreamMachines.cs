using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ice-cream machines never move. Every few moves one of them fills one of the <see cref="IceCreamCups"/>, which takes
/// the place of a plain sweet. The red light of a machine tells that the next move brings a cup.
/// </summary>
public sealed class IceCreamMachines : BoardThing
{
    private IceCreamDelivery IceCreamDelivery => field ??= Create<IceCreamDelivery>();

    /// <summary>The figure of a machine, and the light on it.</summary>
    private const string Figure = "IceCreamFillerMachine",
        RedLight = Figure + "/img-red-light";

    /// <summary>The text in which a machine remembers its interval: every so many moves, a cup is due.</summary>
    private const string Interval = "interval";

    /// <summary>The same for machines that the level has yet to place, in the order of their cells.</summary>
    private readonly List<int> cupIntervals = [];

    /// <summary>
    /// In the order of their turns: the first one fills the next cup, and then goes to the end. A cup is due whenever
    /// the interval of any machine has passed, but it comes from the machine whose turn it is.
    /// </summary>
    private readonly List<SceneObject> iceCreamMachines = [];

    /// <summary>How many machines, from the first one on, have their light on. Each light announces a cup.</summary>
    private int litMachines;

    private readonly IceCreamLesson lesson = new();

    private void Make(SceneObject piece)
    {
        // Only for levels that don't say it. All of the game's do.
        const int usualInterval = 5;
        ReplacePicture(piece, "GamePlay/yogurt_machine", Figure, new Vector3(0, 0, -1));
        piece.AddHiddenNumber(Interval, StartCountSource.TakeFirst(cupIntervals) ?? usualInterval);
        piece.PreventSweetMatches("IceFiller");
        piece.SetKind(PieceKind.IceCreamMachine);
        iceCreamMachines.Add(piece);
    }

    /// <summary>After a move: cups that are due take the places of sweets, and lights announce the next ones.</summary>
    internal IEnumerator<Wait> FillCups()
    {
        const float timeToFill = IceCreamDelivery.TimeOfAll + 0.45f;
        if (iceCreamMachines.Count == 0 || IsWon)
            yield break;

        var targets = Board.IceCreamCups.FindTargets();
        // A lesson can ask for a cup from each machine, and then none is announced. No lesson of the game does so.
        var isLesson = Board.LessonCourse.AsksToAct(LessonActor.IceCreamMachine);
        var cups = isLesson
            ? iceCreamMachines.Count
            : iceCreamMachines.Count(machine => ShouldFillAt(machine, MovesMade));
        var areSweetsReplaced = cups > 0 && targets.Count > 0;
        // The lights that were on have announced these cups.
        if (cups > 0)
            litMachines = 0;
        for (var cup = 0; cup < cups; cup++)
            FillNextCup(targets);
        if (!isLesson)
            AnnounceNextCups();

        if (!areSweetsReplaced)
            yield break;
        yield return Wait.Seconds(timeToFill);
        yield return StartRoutine(LetPiecesFall(finishMove: false));
    }

    private static bool ShouldFillAt(SceneObject machine, int move) =>
        MoveIntervals.IsDue(machine.GetNumber(Interval) ?? 0, move);

    /// <param name="targets">Sweets that a cup may replace. The one that is chosen leaves the list.</param>
    private void FillNextCup(List<Cell> targets)
    {
        var machine = iceCreamMachines[0];
        iceCreamMachines.RemoveAt(0);
        iceCreamMachines.Add(machine);
        machine.ShowPart(RedLight, false);
        if (targets.Count == 0)
            return;

        var usual = (Target: targets[0], Colour: Board.IceCreamCups.PickColour());
        var (target, colour) = lesson.TakeFirstCup(targets) ?? usual;
        targets.Remove(target);
        StartRoutine(IceCreamDelivery.Run(machine.Require(Figure), colour, target));
    }

    /// <summary>
    /// For each cup of the next move, a machine gets its light. Cups that come with every move need none.
    /// </summary>
    private void AnnounceNextCups()
    {
        foreach (var machine in iceCreamMachines)
            if (ShouldFillAt(machine, MovesMade + 1) && !ShouldFillAt(machine, MovesMade))
                LightNextMachine();
    }

    private void LightNextMachine()
    {
        var machine = iceCreamMachines[litMachines % iceCreamMachines.Count];
        litMachines++;
        machine.ShowPart(RedLight, true);
        // The light has no sound of its own.
        PlaySound(BoardClips.Instance.IceBagGiftDone);
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        HammerProof | Post | ResistsBlastWaves | BlocksIceBags | BlocksCandyBags | BlocksFrogs | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        Forms =
        [
            new(LevelId.IceCreamMachine, "machine-body", at => at.Board.IceCreamMachines.Make(at.Piece))
            {
                Counts = new("IceCreamFillerInterval", board => board.IceCreamMachines.cupIntervals),
            },
        ],
    };
}
