namespace Pelloria.Game;

/// <summary>
/// What a cell of the grid is made of (<see cref="Cell.Code"/>): what covers it, which jelly lies in it, and whether a
/// piece stands there. Levels write the same codes.
/// </summary>
/// <remarks>
/// All codes, in their order. A cover with three codes (*) has the first over strong jelly, the second over jelly and
/// the third over none. A vacant cell is one without a piece.
/// <code>
///        0, 1   hole, through which things fall; wall, which lets nothing past
///           2   chocolate factory
///     3 to 14   four, three, two stones, one stone (*), see StoneCode
///    15 to 17   stack of one, two, three layers
///    18 to 20   spread jam (*)
///          21   snow
///    22 to 32   the same stones over a vacant cell (*). Four stones have only two codes there
///    33 to 35   stack of four, five, six layers
///    36 to 38   spread jam over a vacant cell (*)
///    39 to 41   wire (*)
///    42 to 47   free cells, with and without jelly
///      48, 49   tray or web, double web
///    50 to 52   cloud of one, two, three layers
///    53 to 58   wafer (*), wafer over a vacant cell (*)
///      59, 61   star exit, frozen fruit
/// </code>
/// Some mean two things, and only the thing that lies there knows which: 48 (<see cref="TrayOrWeb"/>), 32
/// (<see cref="UnderLargeThing"/>), and the codes for the glass over a bird (<see cref="OnePane"/>).
/// </remarks>
public static class CellCode
{
    // ---- Without a cover ----

    public const int Hole = 0;
    public const int Wall = 1;

    public const int StrongJelly = 42;
    public const int Jelly = 43;
    public const int VacantStrongJelly = 44;
    public const int VacantJelly = 45;
    public const int Plain = 46;
    public const int VacantPlain = 47;

    // ---- Covers with three codes each: over strong jelly, over jelly, and over none ----

    /// <summary>Stones of four, three, two layers and of one: see <see cref="StoneCode"/>.</summary>
    public const int FirstStone = 3;

    /// <summary>Two stones over a sweet, without jelly.</summary>
    public const int TwoStones = 11;

    public const int LastStone = 14;

    /// <summary>The same as the stones above. <see cref="Snow"/> has the code that would be the first.</summary>
    public const int FirstVacantStone = 22;

    /// <summary>Two stones over a vacant cell.</summary>
    public const int TwoVacantStones = 29;

    /// <summary>A single stone over a vacant cell.</summary>
    public const int LastVacantStone = 32;

    public const int FirstSpreadJam = 18;
    public const int LastSpreadJam = 20;
    public const int FirstVacantSpreadJam = 36;
    public const int LastVacantSpreadJam = 38;

    public const int FirstWired = 39;
    public const int LastWired = 41;

    /// <summary>A wafer of three layers. The first hit leaves a stone of two.</summary>
    public const int FirstWafer = 53;

    public const int LastWafer = 55;
    public const int FirstVacantWafer = 56;
    public const int LastVacantWafer = 58;

    // ---- Covers with a code for each number of layers ----

    /// <summary>Stacks of one to three layers. The high stacks have four to six.</summary>
    public const int FirstLayerStack = 15;

    public const int LastLayerStack = 17;
    public const int FirstHighLayerStack = 33;
    public const int LastHighLayerStack = 35;

    /// <summary>Clouds of one to three layers.</summary>
    public const int FirstCloud = 50;

    public const int LastCloud = 52;

    // ---- Covers with a single code ----

    public const int ChocolateFactory = 2;

    /// <summary>The boss's snow, over any cell.</summary>
    public const int Snow = 21;

    /// <summary>A water-drop tray when its object is registered as one, otherwise a web of one layer.</summary>
    public const int TrayOrWeb = 48;

    public const int DoubleWeb = 49;
    public const int StarExit = 59;

    /// <summary>
    /// Under a large thing, such as a cake box, a cone or a big bomb. It is the same number as that of a single stone,
    /// so ask the thing whether it lies there.
    /// </summary>
    public const int UnderLargeThing = LastVacantStone;

    /// <summary>
    /// Under a bird's glass of one pane. Elsewhere, the three numbers for glass mean a stack of layers and stones, so
    /// ask <see cref="Birds.HasGlassOn"/> whether glass lies there.
    /// </summary>
    internal const int OnePane = LastHighLayerStack;

    internal const int TwoPanes = TwoVacantStones;

    /// <summary>One of the two panes is broken.</summary>
    internal const int LastOfTwoPanes = LastVacantStone;

    /// <summary>Only in documents: on the board it is a stone of one layer.</summary>
    public const int FrozenFruit = 61;

    private const int Unused = 60;

    // ---- What a code means: ask these, and never compare numbers ----

    /// <summary>All codes for which something holds, in ascending order.</summary>
    public static IEnumerable<int> All(Func<int, bool> holds) => Enumerable.Range(Hole, FrozenFruit + 1).Where(holds);

    /// <summary>Whether a level document may use the code.</summary>
    public static bool CanBeWritten(int code) => code is >= Hole and <= FrozenFruit and not (DoubleWeb or Unused);

    /// <summary>
    /// A place of the grid without a cell, or with the arrows of <see cref="PlusCells"/>: no piece is in play there,
    /// and nothing can be hit.
    /// </summary>
    public static bool IsHole(int code) => code is Hole or Wall;

    /// <summary>Neither a hole nor a chocolate factory: nothing ever gets to these.</summary>
    public static bool CanBeReached(int code) => !IsHole(code) && code != ChocolateFactory;

    // ---- Cells whose piece is seen. Each question also takes in those before it ----

    /// <summary>A free cell, on which pieces lie, fall and are swapped.</summary>
    public static bool IsPlayable(int code) => code is >= StrongJelly and <= VacantPlain;

    /// <summary>Also under wire, which holds the piece.</summary>
    public static bool IsOpenOrWired(int code) => IsPlayable(code) || IsWired(code);

    /// <summary>Also in a web of one layer, or a tray.</summary>
    public static bool ShowsPiece(int code) => IsOpenOrWired(code) || code == TrayOrWeb;

    /// <summary>Also in a web of two layers. On all these cells, pieces can be part of a match.</summary>
    public static bool IsMatchable(int code) => ShowsPiece(code) || code == DoubleWeb;

    // ---- What else a code means ----

    /// <summary>A playable cell with jelly or a piece, or both.</summary>
    public static bool HasJellyOrPiece(int code) => IsPlayable(code) && code != VacantPlain;

    /// <summary>
    /// Under something that a match beside it can hit: stones, snow, jam, a stack of layers or a cloud. A chocolate
    /// factory counts, too. Wires, trays and webs don't.
    /// </summary>
    public static bool HasSolidCover(int code) =>
        code == ChocolateFactory || CountsAsStone(code) || IsLayerStack(code) || IsSpreadJam(code) || IsCloud(code);

    // ---- Covers ----

    public static bool IsWired(int code) => code is >= FirstWired and <= LastWired;

    /// <summary>
    /// Under what a level counts as a stone: a stone of any number of layers, a wafer, or snow.
    /// </summary>
    public static bool CountsAsStone(int code) =>
        code is >= FirstStone and <= LastStone or Snow || IsVacantStone(code) || IsWafer(code);

    /// <summary>A stone of any number of layers, without a piece under it.</summary>
    public static bool IsVacantStone(int code) => code is >= FirstVacantStone and <= LastVacantStone;

    /// <summary>A wafer, with or without a piece under it.</summary>
    public static bool IsWafer(int code) => code is >= FirstWafer and <= LastWafer || IsVacantWafer(code);

    public static bool IsVacantWafer(int code) => code is >= FirstVacantWafer and <= LastVacantWafer;

    public static bool IsLayerStack(int code) =>
        code is >= FirstLayerStack and <= LastLayerStack || IsHighLayerStack(code);

    /// <summary>A stack of four to six layers. A single pane of glass counts as one, too.</summary>
    public static bool IsHighLayerStack(int code) => code is >= FirstHighLayerStack and <= LastHighLayerStack;

    public static bool IsSpreadJam(int code) =>
        code is >= FirstSpreadJam and <= LastSpreadJam || IsVacantSpreadJam(code);

    /// <summary>Jam over a cell without a piece.</summary>
    public static bool IsVacantSpreadJam(int code) => code is >= FirstVacantSpreadJam and <= LastVacantSpreadJam;

    public static bool IsCloud(int code) => code is >= FirstCloud and <= LastCloud;

    // ---- Pieces that come and go ----

    /// <summary>A playable cell without a piece.</summary>
    public static bool IsVacant(int code) => code is VacantStrongJelly or VacantJelly or VacantPlain;

    /// <summary>The code once an object has arrived; other codes stay.</summary>
    public static int Filled(int code) =>
        code switch
        {
            VacantStrongJelly => StrongJelly,
            VacantJelly => Jelly,
            VacantPlain => Plain,
            _ => code,
        };

    /// <summary>The code once the object has left; other codes stay.</summary>
    public static int Emptied(int code) =>
        code switch
        {
            StrongJelly => VacantStrongJelly,
            Jelly => VacantJelly,
            Plain => VacantPlain,
            _ => code,
        };
}
