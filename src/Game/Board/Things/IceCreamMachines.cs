using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ice-cream machines bring a cup every few moves: it takes the place of a plain sweet, and is matched like a sweet of
/// its colour. The red light of a machine tells that the next move brings one.
/// </summary>
public sealed class IceCreamMachines : ThingOnBoard
{
    private const Trait CupTraits =
        Matchable | Post | BlocksIceBags | BlocksCandyBags | KeepsWebsOff | KeepsStonesOff | WalkedOver;

    internal static ThingRules CupRow => new(CupTraits)
    {
        Hit = Clears((board, hit) => board.IceCreamMachines.CollectCup(hit)),
        Forms =
        [
            new(ThingForm.NotInRows, "", at => at.Board.IceCreamMachines.MakeCup(at.Piece, at.Colour))
            {
                HasColours = true,
                FromTop = [FromTopKind.Several(FromTopId.SeveralIceCreamCups), FromTopKind.One(FromTopId.IceCreamCupOfColour)],
            },
        ],
        Orders =
        [
            new(OrderId.IceCream, "objYogurt", board => board.IceCreamMachines.collectedIceCreams)
            {
                RocketsSeek = PieceKind.IceCreamCup,
            },
        ],
    };

    internal static ThingRules Row => new(HammerProof | Post | Heavy | BlocksIceBags | BlocksCandyBags | KeepsFrogsOff | KeepsStonesOff)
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

    /// <summary>Columns where cups may come. An empty list is all columns.</summary>
    private List<int> cupColumns = [];

    /// <summary>Colours that cups may have. An empty list is all colours of the level.</summary>
    private List<Choice> cupColours = [];

    public readonly List<SceneObject> IceCreamMachinesOnBoard = [];

    /// <summary>
    /// Machines take turns. These are places in the list above: the machine that fills the next cup, and the one whose
    /// light goes on next.
    /// </summary>
    private int nextMachine,
        nextWarningLight;

    /// <summary>The first cup of the lesson has come. Those after it come anywhere.</summary>
    private bool hasLessonHadCup;

    private readonly OrderTally collectedIceCreams = new();

    internal void Read(LevelDocument level)
    {
        // The level editor writes -1 for "any column".
        cupColumns = level.Ints("IceCreamFillerColumn", []).FindAll(column => column >= 0);
        if (level.ElementOrNull("IceCreamList") is not { } cups)
            return;
        var colours = cups.Ints("ColorNo");
        List<float> percents = [.. cups.Ints("ColorProb").Take(colours.Count)];
        if (percents.Count < colours.Count)
            throw new LevelException("IceCreamList/ColorProb", "has too few entries");
        LevelDocument.Complete(percents);
        cupColours = [.. colours.Zip(percents, (colour, percent) => new Choice(colour, percent))];
    }

    private void MakeMachine(SceneObject piece)
    {
        Dress(piece, "GamePlay/yogurt_machine", Figure, new Vector3(0, 0, -1));
        Remember(piece, Interval, TakeFirst(cupIntervals) ?? UsualInterval);
        piece.Name += ",IceFiller";
        piece.SetKind(PieceKind.IceCreamMachine);
        IceCreamMachinesOnBoard.Add(piece);
    }

    private void MakeCup(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        piece.SetKind(PieceKind.IceCreamCup);
        var cup = Dress(piece, "GamePlay/icecream", "icecream", new Vector3(0, 0.06f, -0.02f));
        piece.LocalScale = Vector3.One;
        if (cup == null)
            return;
        var ice = cup.Require("icecream");
        SetPicture(ice, piece.PlainName() + "_Cherry");
        ice.LocalPosition = new Vector3(0, -0.05f, -0.01f);
        cup.Require("plate").DoScale(1, 0.35f).SetEase(Ease.OutSine);
        AddPart(cup, "GamePlay/yogurt_idle", "yogurt_idle", new Vector3(0.03f, -0.05f, -0.05f));
    }

    /// <summary>After a move, the machines that are due fill their cups, which then take the place of sweets.</summary>
    internal IEnumerator<Wait> FillCups()
    {
        if (IceCreamMachinesOnBoard.Count == 0 || IsWon)
            yield break;
        var targets = FindTargets();
        ForgetLostMachines();
        if (IceCreamMachinesOnBoard.Count == 0)
            yield break;
        var isAnyFilled = Board.ActsForLesson(IceCreamMachineStage) ? FillAll(targets) : FillDue(targets);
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
    /// There is a cup for each machine whose interval has run out, but it comes from the machine whose turn it is. For
    /// each one whose interval will have run out after the next move, the next in line lights up.
    /// </summary>
    private bool FillDue(List<Cell> targets)
    {
        var isAnyFilled = false;
        foreach (var interval in IceCreamMachinesOnBoard.ConvertAll(machine => machine.CountOf(Interval) ?? 0))
        {
            if (IsDue(interval, MovesMade))
            {
                isAnyFilled |= Fill(IceCreamMachinesOnBoard[nextMachine], targets);
                nextMachine = After(nextMachine);
                nextWarningLight = nextMachine;
            }
            else if (IsDue(interval, MovesMade + 1))
                LightNext();
        }

        return isAnyFilled;
    }

    private int After(int machine) => (machine + 1) % IceCreamMachinesOnBoard.Count;

    /// <summary>Sweets that a cup may replace, in any order.</summary>
    private List<Cell> FindTargets()
    {
        var targets = Grid.GetPlainSweetCells();
        if (cupColumns.Count > 0)
            targets.RemoveAll(cell => !cupColumns.Contains(cell.Column));
        ShuffleList(targets);
        return targets;
    }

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
        var (target, colour) = (targets[0], PickCupColour());
        if (UserProfile.CurrentLevel == LessonLevel && !hasLessonHadCup)
        {
            hasLessonHadCup = true;
            colour = FirstCupColour;
            target = targets.Find(cell => (cell.Row, cell.Column) == FirstCupPlace) ?? target;
        }

        targets.Remove(target);
        StartRoutine(SendCup(machine, colour, target));
        return true;
    }

    private int PickCupColour() => Choice.Pick(cupColours) is { } colour and >= 0 ? colour : ColourBag.AnyColour();

    private IEnumerator<Wait> SendCup(SceneObject machine, int colour, Cell target)
    {
        var sounds = BoardClips.Instance;
        var figure = machine.Require(Figure);
        figure.Require<IceCreamColour>().SetColour(colour);
        figure.Require<StateAnimator>().SetTrigger("ice_cream_fall");
        StartClip(sounds.IceCreamMachineBlink);
        StartClip(sounds.IceCreamMachineFill, 0.2f);
        yield return Wait.Seconds(0.7f);
        figure.ShowPart("mask", false);
        figure.ShowPart("puff", true);
        ParticleSpawner.ParticlePool.Spawn(
            "ice_cream_machine_produce",
            position: machine.Position - new Vector3(0, 0, 6)
        );
        StartClip(sounds.IceCreamMachineMake);
        yield return Wait.Seconds(0.7f);
        FlyToCell(machine.Position, colour, target);
        yield return Wait.Seconds(0.25f);
        figure.ShowPart("mask", true);
        figure.Require<StateAnimator>().SetTrigger("cup_animation");
        yield return Wait.Seconds(0.4f);
        // Only a plain sweet becomes a cup: the board may have changed under its flight.
        if (!HoldsKind(target, PieceKind.Sweet))
            yield break;
        AddPoints(500);
        MakeCup(target.Piece!, colour);
        NoteToMatch(target);
        foreach (var beside in target.Neighbours)
            if (beside.Piece != null)
                NoteToMatch(beside);
    }

    private void FlyToCell(Vector3 start, int colour, Cell target)
    {
        var cup = Templates.Load("Prefabs/GamePlay/icecream")?.Spawn(Object);
        if (cup == null)
            return;
        cup.Position = start - new Vector3(0, 0, 5);
        SetPicture(cup.Find("icecream"), PieceNames.SweetName(colour) + "_Cherry");
        StartClip(BoardClips.Instance.IceCreamStartMoving);
        var end = new Vector2(target.Tile.Position.X, target.Tile.Position.Y);
        cup.DoMove(end, 0.7f).SetEase(Ease.Linear).OnComplete(() => EndCupFlight(cup));
    }

    private void EndCupFlight(SceneObject cup)
    {
        StartClip(BoardClips.Instance.IceCreamEndMoving);
        Tween.Stop(cup);
        Destroy(cup);
    }

    private void CollectCup(PieceHit hit)
    {
        if (!IsWon)
            SendIceCream(hit.Cell);
        ShowSplash(hit.Piece);
        collectedIceCreams.Count++;
    }

    /// <summary>The ice cream of a matched cup flies to its goal.</summary>
    private void SendIceCream(Cell cell)
    {
        var icon = IconOf(OrderId.IceCream);
        if (icon == null || cell.Piece == null)
            return;
        AddPoints(5000);
        var colour = cell.Piece.Colour();
        var copy = Templates.Load("Prefabs/GamePlay/CollectIceCreamFiller")?.Spawn(Object);
        if (copy == null)
            return;
        copy.Position = cell.Tile.Position with { Z = copy.Position.Z };
        SetPicture(copy, PieceNames.SweetName(colour) + "_Cherry");
        StartClip(BoardClips.Instance.IceCreamMoving, 0.5f);
        var path = GoalPaths.RiseTo(icon, copy.Position, below: 0.25f);
        GoalFlights.SendToGoal(copy, icon, path, time: 1, Ease.Linear, GoalFlights.EndFlight);
        FlightMotion.GrowAndShrink(copy);
    }
}
