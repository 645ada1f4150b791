using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The powers of the bar. A tap on the button arms one, the next tap on a cell that it fits uses it, a second tap
/// on the button puts it back. It leaves the stock when it is used: whatever ends the level before that costs
/// nothing.
/// </summary>
public sealed class PowerUse : PartOfBoard
{
    private const float TapTime = 0.5f, RestTime = 1;

    /// <summary>What the same buttons do in the lesson that teaches them. It is free, and some do something else.</summary>
    private static readonly Dictionary<int, Strike> TaughtPowers = new()
    {
        [PowerIds.Bomb] = new(HoldsCounted, (board, _) => board.PowerEffects.UsePlusOne())
        {
            Helps = board => board.Goals.Orders.Count > 0 || board.Grid.FirstCell(cell => Board.HoldsKind(cell, PieceKind.WaterDrop)) is not null,
            Lights = Strike.IsOnBoard,
            CanBePutBack = false,
            IsCounted = false,
        },
        [PowerIds.Hammer] = StrikeOf(PowerIds.Hammer),
        [PowerIds.Swap] = new(PowerEffects.TakesSwapPower, (_, _) => throw new InvalidOperationException()) { CanBePutBack = false },
        [PowerIds.FillTray] = StrikeOf(PowerIds.FillTray) with { CanBePutBack = false },
        [PowerIds.RocketBox] = StrikeOf(PowerIds.RocketBox) with
        {
            Play = (board, cell) => board.PowerEffects.UsePlus(cell),
            CanBePutBack = false,
            Helps = board => board.Grid.FirstCell(cell => Board.HoldsKind(cell, PieceKind.Sweet)) is not null,
        },
        [PowerIds.WateringCan] = StrikeOf(PowerIds.WateringCan),
    };

    private List<Cell> swapChoice = [];

    /// <summary>The armed power belongs to a lesson.</summary>
    private bool isTaught;

    /// <summary>The power that waits for a cell; 0 for none.</summary>
    public int ArmedPower { get; private set; }

    private static Strike StrikeOf(int id) => Power.Of(id)?.Strike ?? throw new ArgumentOutOfRangeException(nameof(id), id, "strikes no cell");

    public void TriggerPower(int id)
    {
        var (board, screen) = (Board, LevelScreen.Instance!);
        if (id == PowerIds.Rocket)
        {
            FireRocket();
            return;
        }

        var isLesson = board.TaughtPower == id;
        if ((isLesson ? TaughtPowers.GetValueOrDefault(id) : Power.Of(id)?.Strike) is not { } power || power.Helps?.Invoke(board) == false) return;
        if (screen.IsPowerInUse)
        {
            if (ArmedPower == id && power.CanBePutBack && InputController.IsInputEnabled) PutBack();
        }
        else if (!isLesson && UserProfile.Instance.GetPowerCount(id) < 1) LevelPowerPurchase.Open(id);
        else if (!screen.IsGamePaused && (isLesson || !screen.IsHelpOpen)) Arm(id, isLesson);
    }

    private void Arm(int id, bool isLesson)
    {
        InputController.Instance.DisableInputFor(TapTime);
        (ArmedPower, isTaught) = (id, isLesson);
        // A sweet that was chosen for a swap would look like the one to be struck.
        ClickSwap.Clear();
        if (isLesson && LessonRunner != null) LessonRunner.Aim();
        Board.Aim.StartAiming(id);
        ShowCount(id);
    }

    /// <summary>The level has ended meanwhile: its darkness, its card and the light on the button would stay.</summary>
    internal void PutArmedBack()
    {
        if (ArmedPower != 0) PutBack();
    }

    private void PutBack()
    {
        var (id, board) = (ArmedPower, Board);
        ArmedPower = 0;
        ShowCount(id);
        board.StartRoutine(board.Aim.StopAiming());
        HintFinder.ResumeHints();
        LevelScreen.Instance!.OpenPowers();
        board.Score.Multiply(1);
        InputController.Instance.DisableInputFor(TapTime);
        if (isTaught && LessonRunner != null) LessonRunner.AimAgain();
    }

    private LessonRunner? LessonRunner => Object.Get<LessonRunner>();

    /// <summary>The rocket needs no cell: it flies at the boss.</summary>
    private void FireRocket()
    {
        var (board, screen) = (Board, LevelScreen.Instance!);
        if (!board.Goals.IsOpen(Objective.BossHealth) || board.IsWon || board.IsGameOver || screen.IsPowerInUse) return;
        if (UserProfile.Instance.GetPowerCount(PowerIds.Rocket) < 1) LevelPowerPurchase.Open(PowerIds.Rocket);
        else if (!screen.IsGamePaused && !screen.IsHelpOpen)
        {
            board.StartRoutine(board.Boss.FireRocket());
            Take(PowerIds.Rocket);
        }
    }

    /// <summary>A tap on a cell while a power is armed. One that does not fit leaves it armed.</summary>
    public void UseArmedPower(Cell cell)
    {
        var (id, isLesson) = (ArmedPower, isTaught);
        if (id == 0 || RuleOf(id, isLesson).Helps?.Invoke(Board) == false || !UsePower(id, cell, isLesson) || id == PowerIds.Swap) return;
        ArmedPower = 0;
        if (!isLesson) Take(id);
        if (RuleOf(id, isLesson).IsCounted) UserProfile.Instance.CountUse(id);
    }

    /// <summary>Uses a power without asking whether the player has it.</summary>
    /// <returns>Whether the cell fits.</returns>
    public bool UsePower(int id, Cell cell, bool isLesson)
    {
        var power = RuleOf(id, isLesson);
        if (!power.Fits(cell) || swapChoice.Contains(cell)) return false;
        if (id == PowerIds.Swap) PickForSwap(cell);
        else StartRoutine(Play(power, cell));
        return true;
    }

    /// <summary>A strike that nobody has to aim.</summary>
    internal IEnumerator<Wait> StrikeAt(int id, Cell cell)
    {
        if (id == PowerIds.FillTray) UserProfile.Instance.CountUse(id);
        return Play(StrikeOf(id), cell);
    }

    internal Cell? PickForStrike(int id)
    {
        var cells = CellsFor(id, false);
        return cells.Count > 0 ? Chance.Pick(cells) : null;
    }

    /// <summary>Where a power strikes something, from the upper left.</summary>
    public List<Cell> CellsFor(int id, bool isLesson) =>
        [.. Grid.Where(cell => RuleOf(id, isLesson).Fits(cell) && (id == PowerIds.FillTray || cell.Piece != null))];

    /// <summary>There is something on this board that it can be used on.</summary>
    internal bool IsOfUse(int id) => id == PowerIds.Rocket
        ? Board.Goals.IsOpen(Objective.BossHealth)
        : StrikeOf(id).Helps?.Invoke(Board) != false && CellsFor(id, false).Count > 0;

    private static Strike RuleOf(int id, bool isLesson) => isLesson ? TaughtPowers[id] : StrikeOf(id);

    /// <summary>How the power strikes that waits for its cell.</summary>
    internal Strike ArmedStrike => RuleOf(ArmedPower, isTaught);

    private IEnumerator<Wait> Play(Strike power, Cell cell)
    {
        LevelScreen.Instance!.ShutPowers();
        if (power.StrikesInTheDark) Board.Aim.HideArmed();
        else StartRoutine(Board.Aim.StopAiming());
        if (LessonRunner != null) LessonRunner.StopPointing();
        InputController.Instance.DisableInput();
        if (power.IsHeard) StartClip(BoardClips.Instance.PowerPlaced);
        yield return StartRoutine(power.Play(Board, cell));
        if (power.StrikesInTheDark) StartRoutine(Board.Aim.StopAiming());
        // The lesson opens the input as it goes.
        Board.EndPowerLesson();
        InputController.Instance.DisableInput();
        yield return StartRoutine(Board.PowerEffects.EndPower());
        // The board is the player's again; only the next strike of a series waits.
        Release(Board);
        yield return Wait.Seconds(RestTime);
    }

    /// <summary>The first tap picks one sweet, the second the other; they need not be neighbours.</summary>
    private void PickForSwap(Cell cell)
    {
        swapChoice.Add(cell);
        Board.Score.Multiply(PowerEffects.PowerPoints);
        Board.PowerEffects.PickUp(cell, swapChoice.Count);
        if (swapChoice.Count < 2) return;
        ArmedPower = 0;
        Board.Aim.HideArmed();
        StartClip(BoardClips.Instance.SwapPower);
        var (first, second) = (swapChoice[0], swapChoice[1]);
        swapChoice.Clear();
        StartRoutine(Swap());

        IEnumerator<Wait> Swap()
        {
            yield return StartRoutine(Board.PowerEffects.SwapByPower(first, second));
            Release(Board);
        }
    }

    /// <summary>Another power may be armed. The closing sequence of a won level keeps them shut.</summary>
    private static void Release(Board board)
    {
        if (!board.IsWon && LevelScreen.Instance != null) LevelScreen.Instance.OpenPowers();
    }

    /// <summary>A tap on the board without a power: some things answer it.</summary>
    /// <param name="cell">The cell under the touch.</param>
    public IEnumerator<Wait> TapCell(Cell cell)
    {
        var (board, firesByTap) = (Board, Settings.GetInt(TapToFireKey) == 1);
        if (!cell.IsPlayable || cell.Piece == null) yield break;
        // A lesson hears taps only where it asks for one.
        if (!firesByTap && LessonRunner != null && LessonRunner.CurrentStep is not { Mode: LessonMode.tap }) yield break;
        if (cell.Piece.IsKind(PieceKind.ObjectA)) board.PowerEffects.TurnColour(cell.Piece);
        if (!firesByTap || !FiresByTap(cell.Piece.Kind())) yield break;
        LevelScreen.Instance!.ShowMovesLeft();
        InputController.Instance.DisableInput();
        board.BeginMove();
        yield return Wait.Frame;
        board.Unsettled.AddToFall(cell.Column);
        board.HitAndQueue([cell]);
        yield return board.StartRoutine(board.ClearQueuedCells());
        board.RemoveCountBadges();
        yield return board.StartRoutine(board.LetPiecesFall(true));
    }

    /// <summary>Whether a tap sets off a special.</summary>
    internal const string TapToFireKey = "isTapOnPowerEnable";

    /// <summary>Those that need a partner wait for a swap.</summary>
    internal static bool FiresByTap(int kind) => Trait.Special.Has(kind) && kind is not (PieceKind.ColourBomb or PieceKind.SpecialSweet);

    private static void Take(int id)
    {
        UserProfile.Instance.SetPowerCount(id, UserProfile.Instance.GetPowerCount(id) - 1, isPowerUsed: true);
        ShowCount(id);
    }

    private static void ShowCount(int id) => LevelScreen.Instance!.ShowPowerCount(id);

    private static bool HoldsCounted(Cell cell) => cell.IsPlayable && cell.Piece != null
        && cell.Piece.Kind() is PieceKind.Sweet or PieceKind.Pretzel or PieceKind.WaterDrop;
}
