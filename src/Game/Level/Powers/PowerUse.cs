using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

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
        [PowerIds.Bomb] = new(HoldsCounted, (board, _) => board.PowerEffects.OnPlusOnePower())
        {
            Helps = board => board.Goals.Orders.Count > 0 || board.Grid.FirstCell(cell => GamePlay.HoldsKind(cell, ObjectKind.WaterDrop)) is not null,
            Lights = Strike.IsOnBoard,
            CanBePutBack = false,
            IsCounted = false,
        },
        [PowerIds.Hammer] = StrikeOf(PowerIds.Hammer),
        [PowerIds.Swap] = new(PowerEffects.TakesSwapPower, (_, _) => throw new InvalidOperationException()) { CanBePutBack = false },
        [PowerIds.FillTray] = StrikeOf(PowerIds.FillTray) with { CanBePutBack = false },
        [PowerIds.RocketBox] = StrikeOf(PowerIds.RocketBox) with
        {
            Play = (board, cell) => board.PowerEffects.OnBombBlastPower(cell),
            CanBePutBack = false,
            Helps = board => board.Grid.FirstCell(cell => GamePlay.HoldsKind(cell, ObjectKind.Candy)) is not null,
        },
        [PowerIds.CookieKid] = StrikeOf(PowerIds.CookieKid),
    };

    private List<BlockManager> swapList = [];

    /// <summary>The armed power belongs to a lesson.</summary>
    private bool isTaught;

    /// <summary>The power that waits for a cell; 0 for none.</summary>
    public int ArmedPower { get; private set; }

    private static Strike StrikeOf(int id) => Power.Of(id)?.Strike ?? throw new ArgumentOutOfRangeException(nameof(id), id, "strikes no cell");

    public void TriggerPower(int id)
    {
        var (board, screen) = (Board, GamePlayUI.instance!);
        if (id == PowerIds.Rocket)
        {
            TriggerRocketHitPower();
            return;
        }

        var isLesson = board.TaughtPower == id;
        if ((isLesson ? TaughtPowers.GetValueOrDefault(id) : Power.Of(id)?.Strike) is not { } power || power.Helps?.Invoke(board) == false) return;
        if (screen.isPowerInUse)
        {
            if (ArmedPower == id && power.CanBePutBack && InputController.canInput) PutBack();
        }
        else if (!isLesson && UserProfile.instance.GetPowerCount(id) < 1) PowerPurchase_Gameplay.Open(id);
        else if (!screen.isGamePaused && (isLesson || !screen.isHelpOnScreen)) Arm(id, isLesson);
    }

    private void Arm(int id, bool isLesson)
    {
        InputController.instance.DisableInputForDelay(TapTime);
        (ArmedPower, isTaught) = (id, isLesson);
        // A sweet that was chosen for a swap would look like the one to be struck.
        ClickSwap.Clear();
        if (isLesson && Lesson != null) Lesson.Aim();
        Board.Aim.startTapToGeneratePowerAnim(id);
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
        board.StartRoutine(board.Aim.endTapToGeneratePowerAnim());
        MatchIndicator.ResumeHints();
        GamePlayUI.instance!.isPowerInUse = false;
        board.Score.Multiply(1);
        InputController.instance.DisableInputForDelay(TapTime);
        if (isTaught && Lesson != null) Lesson.AimAgain();
    }

    private ReadHelp? Lesson => Object.Get<ReadHelp>();

    /// <summary>The rocket needs no cell: it flies at the boss.</summary>
    private void TriggerRocketHitPower()
    {
        var (board, screen) = (Board, GamePlayUI.instance!);
        if (!board.Goals.IsOpen(Objective.BossHealth) || board.gameComplete || board.gameOver || screen.isPowerInUse) return;
        if (UserProfile.instance.GetPowerCount(PowerIds.Rocket) < 1) PowerPurchase_Gameplay.Open(PowerIds.Rocket);
        else if (!screen.isGamePaused && !screen.isHelpOnScreen)
        {
            board.StartRoutine(board.Boss.OnRocketPopPower());
            Take(PowerIds.Rocket);
        }
    }

    /// <summary>A tap on a cell while a power is armed. One that does not fit leaves it armed.</summary>
    public void UseArmedPower(BlockManager cell)
    {
        var (id, isLesson) = (ArmedPower, isTaught);
        if (id == 0 || RuleOf(id, isLesson).Helps?.Invoke(Board) == false || !UsePower(id, cell, isLesson) || id == PowerIds.Swap) return;
        ArmedPower = 0;
        if (!isLesson) Take(id);
        if (RuleOf(id, isLesson).IsCounted) UserProfile.instance.CountUse(id);
    }

    /// <summary>Uses a power without asking whether the player has it.</summary>
    /// <returns>Whether the cell fits.</returns>
    public bool UsePower(int id, BlockManager cell, bool isLesson)
    {
        var power = RuleOf(id, isLesson);
        if (!power.Fits(cell) || swapList.Contains(cell)) return false;
        if (id == PowerIds.Swap) PickForSwap(cell);
        else StartRoutine(Play(power, cell));
        return true;
    }

    /// <summary>A strike that nobody has to aim.</summary>
    internal IEnumerator<Wait> StrikeAt(int id, BlockManager cell)
    {
        if (id == PowerIds.FillTray) UserProfile.instance.CountUse(id);
        return Play(StrikeOf(id), cell);
    }

    internal BlockManager? PickForStrike(int id)
    {
        var cells = CellsFor(id, false);
        return cells.Count > 0 ? Chance.Pick(cells) : null;
    }

    /// <summary>Where a power strikes something, from the upper left.</summary>
    public List<BlockManager> CellsFor(int id, bool isLesson) =>
        [.. Grid.Where(cell => RuleOf(id, isLesson).Fits(cell) && (id == PowerIds.FillTray || cell._Candy != null))];

    /// <summary>There is something on this board that it can be used on.</summary>
    internal bool IsOfUse(int id) => id == PowerIds.Rocket
        ? Board.Goals.IsOpen(Objective.BossHealth)
        : StrikeOf(id).Helps?.Invoke(Board) != false && CellsFor(id, false).Count > 0;

    private static Strike RuleOf(int id, bool isLesson) => isLesson ? TaughtPowers[id] : StrikeOf(id);

    /// <summary>How the power strikes that waits for its cell.</summary>
    internal Strike ArmedStrike => RuleOf(ArmedPower, isTaught);

    private IEnumerator<Wait> Play(Strike power, BlockManager cell)
    {
        GamePlayUI.instance!.isPowerInUse = true;
        if (power.StrikesInTheDark) Board.Aim.HideArmed();
        else StartRoutine(Board.Aim.endTapToGeneratePowerAnim());
        if (Lesson != null) Lesson.StopPointing();
        InputController.instance.DisableInput();
        if (power.IsHeard) StartClip(GamePlaySounds.instance.InGamePowerPlace);
        yield return StartRoutine(power.Play(Board, cell));
        if (power.StrikesInTheDark) StartRoutine(Board.Aim.endTapToGeneratePowerAnim());
        // The lesson opens the input as it goes.
        Board.EndPowerLesson();
        InputController.instance.DisableInput();
        yield return StartRoutine(Board.PowerEffects.EndPower());
        // The board is the player's again; only the next strike of a series waits.
        Release(Board);
        yield return Wait.Seconds(RestTime);
    }

    /// <summary>The first tap picks one sweet, the second the other; they need not be neighbours.</summary>
    private void PickForSwap(BlockManager cell)
    {
        swapList.Add(cell);
        Board.Score.Multiply(PowerEffects.PowerPoints);
        Board.PowerEffects.PickUp(cell, swapList.Count);
        if (swapList.Count < 2) return;
        ArmedPower = 0;
        Board.Aim.HideArmed();
        StartClip(GamePlaySounds.instance.swapPower);
        var (first, second) = (swapList[0], swapList[1]);
        swapList.Clear();
        StartRoutine(Swap());

        IEnumerator<Wait> Swap()
        {
            yield return StartRoutine(Board.PowerEffects.ReplaceTheseCandiesBySwapPower(first, second));
            Release(Board);
        }
    }

    /// <summary>Another power may be armed. The closing sequence of a won level keeps them shut.</summary>
    private static void Release(GamePlay board)
    {
        if (!board.gameComplete && GamePlayUI.instance != null) GamePlayUI.instance.isPowerInUse = false;
    }

    /// <summary>A tap on the board without a power: some things answer it.</summary>
    /// <param name="cell">The cell under the touch.</param>
    public IEnumerator<Wait> triggerThis(BlockManager cell)
    {
        var (board, firesByTap) = (Board, Settings.GetInt(TapToFireKey) == 1);
        if (!cell.IsPlayable || cell._Candy == null) yield break;
        // A lesson hears taps only where it asks for one.
        if (!firesByTap && Lesson != null && Lesson.CurrentStep is not { Mode: HelpMode.tap }) yield break;
        if (cell._Candy.IsKind(ObjectKind.ObjectA)) board.PowerEffects.TurnColour(cell._Candy);
        if (!firesByTap || !FiresByTap(cell._Candy.Kind())) yield break;
        GamePlayUI.instance!.updateMovesCountText(true);
        InputController.instance.DisableInput();
        board.setVarBeforeMove();
        yield return Wait.Frame;
        board.affectedColumns.AddOnce(cell._ColumnID);
        board.addToMatchedBlock([cell]);
        yield return board.StartRoutine(board.UpdateMatchBlocks());
        board.resetCountEntireBoard();
        yield return board.StartRoutine(board.CheckAllAffectedColumns(true));
    }

    /// <summary>Whether a tap sets off a special.</summary>
    internal const string TapToFireKey = "isTapOnPowerEnable";

    /// <summary>Those that need a partner wait for a swap.</summary>
    internal static bool FiresByTap(int kind) => Trait.Special.Has(kind) && kind is not (ObjectKind.ColourBomb or ObjectKind.Special);

    private static void Take(int id)
    {
        UserProfile.instance.SetPowerCount(id, UserProfile.instance.GetPowerCount(id) - 1, isPowerUsed: true);
        ShowCount(id);
    }

    private static void ShowCount(int id) => GamePlayUI.instance!.setGamePowerTextCount(id);

    private static bool HoldsCounted(BlockManager cell) => cell.IsPlayable && cell._Candy != null
        && cell._Candy.Kind() is ObjectKind.Candy or ObjectKind.Pretzel or ObjectKind.WaterDrop;
}
