using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ice bags, which players see as diamonds. Each has a colour and a number, which falls with every sweet of that colour
/// that is cleared anywhere. At zero, <see cref="IceBagSteps"/> moves the bag by one cell, and it shows its next
/// number. On an exit <see cref="IceBagGifts"/> sends it to its goal instead.
/// </summary>
public sealed class IceBags : ThingOnBoard
{
    internal static ThingRules Row => new(Post | Heavy | BlocksIceBags | Shields | BlocksCandyBags | KeepsStonesOff)
    {
        Forms =
        [
            new(LevelId.IceBags, "Candy_{c}_Diamond", at => at.Board.IceBags.Make(
                at.Piece, at.Colour, at.IsFromTop, at.Count is { } count ? Digits(count) : CountFromLevel))
            {
                HasColours = true,
                CellColour = CellColour.BeforeFirstSweets,
                FromTop = [FromTopKind.One(FromTopId.IceBags) with { Fits = at => at.Board.IceBags.CanEnter(at.Cell, at.Colour) }],
            },
        ],
        Orders =
        [
            new(OrderId.IceBag, "special-object", board => ref board.IceBags.collectedIceBags, board => ref board.IceBags.iceBagText)
            {
                Asks = LevelId.IceBags,
                RocketsSeek = PieceKind.IceBag,
            },
        ],
    };

    /// <summary>The numbers that a bag shows one after the other, if the level lists none for it.</summary>
    private const string UsualCounts = "4,5,6,7,8,9,10";

    /// <summary>The only number of a bag from the top, once the level's list for these is used up.</summary>
    private const string CountOfLaterBags = "3";

    /// <summary>In the level, between the numbers of one bag and those of the next.</summary>
    private const char BetweenBags = '@';

    /// <summary>
    /// Hidden texts of a bag: the numbers that it still has to show, with "0" for each one that is used up, and all of
    /// them.
    /// </summary>
    private const string CountsToCome = "array",
        AllCounts = "arrayDefault";

    /// <summary>
    /// The text in which a bag remembers whether it waits for sweets. One that is on its way must not set out again.
    /// </summary>
    private const string Status = Total;

    private const int Waiting = 5,
        OnItsWay = 0;

    /// <summary>The tick on a bag that needs nothing more.</summary>
    private const string Check = "check(Clone)";

    /// <summary>What a bag asks for that has no numbers at all.</summary>
    private const int UsualCount = 5;

    /// <summary>How the level calls the colours from 1 on.</summary>
    private static readonly string[] ColourNames = ["Blue", "Orange", "Purple", "Yellow", "Green", "Red", "Pink"];

    /// <summary>For each colour, from 1 on: the columns where its bags may enter at the top.</summary>
    private List<int>[] iceBagEntryColumns = [];

    /// <summary>Whether a missing bag is replaced: only after the first sweets have fallen into place.</summary>
    private bool areMissingBagsReplaced;

    /// <summary>
    /// What the level says of the bags that it places, and that have not been made yet: the numbers of each, such as
    /// "3-7".
    /// </summary>
    private readonly List<string> iceBagCounts = [];

    public readonly List<SceneObject> IceBagsOnBoard = [];

    /// <summary>The colours of these bags, in the order in which they came.</summary>
    private readonly List<int> coloursOnBoard = [];

    private int collectedIceBags;
    private TextView? iceBagText;

    internal IReadOnlyList<int> ColoursOnBoard => coloursOnBoard;

    internal void Read(LevelDocument level, LevelContents contents)
    {
        if (!level.Has("ColorDiamond"))
            return;
        var listed = level.Texts("ColorDiamond", BetweenBags);
        for (var i = 0; i < contents.CountThings(LevelId.IceBags); i++)
            iceBagCounts.Add(i < listed.Count && listed[i].Length > 0 ? listed[i] : DefaultCount);
    }

    internal void ReadEntriesAndExits(LevelDocument document)
    {
        Board.IceBagGifts.AddExits(Board.FromTop.ExitCells(document, "ColorDiamondExitCol"));
        iceBagEntryColumns =
        [
            .. ColourNames.Select(name => Board.FromTop.EntryColumns(document, name + "DiamondEntryCol")),
        ];
    }

    // ---- From the top ----

    internal void ReplaceMissingBags() => areMissingBagsReplaced = true;

    /// <summary>No bag is left, and one that enters in this column can sink down to an exit.</summary>
    internal bool AreMissedIn(int column) =>
        areMissingBagsReplaced
        && IceBagsOnBoard.Count == 0
        && Board.IceBagGifts.HaveExitIn(column)
        && Array.Exists(iceBagEntryColumns, columns => columns.Contains(column));

    private bool CanEnter(Cell cell, int colour)
    {
        var columns = iceBagEntryColumns.ElementAtOrDefault(colour - 1) ?? [];
        return cell.Row == 0 && (Board.FromTop.IsIceBagForced || columns.Contains(cell.Column));
    }

    // ---- Making ----

    /// <param name="counter">The first number that the bag shows; <see cref="CountFromLevel"/> takes what the level
    /// lists.</param>
    public void Make(SceneObject piece, int colour, bool fromTop, string counter)
    {
        Recolour(piece, colour);
        var plain = piece.PlainName();
        coloursOnBoard.AddOnce(piece.Colour());
        var (shown, toCome, all) = CountsOf(fromTop ? FromTopId.IceBags + piece.Colour() - 1 : null, counter);
        var number = ShowCountOn(piece, shown, -0.01f).Object;
        number.Name = ShownNumber;
        var check = AddPart(number, "GamePlay/check", Check, -CountCorner with { Z = -0.001f });
        if (check != null)
        {
            SetPicture(check, plain + "_Check");
            check.SetActive(false);
        }

        Remember(piece, Need, shown);
        Remember(piece, Status, Waiting);
        Remember(piece, CountsToCome, toCome);
        Remember(piece, AllCounts, all);
        SetPicture(piece, plain + "_Diamond");
        piece.Name = plain + ",diamond";
        piece.SetKind(PieceKind.IceBag);
        IceBagsOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    /// <param name="fromTop">The id of a bag that enters from the top; none for one that stands on the board as the
    /// level begins.</param>
    /// <param name="given">The number to show, or <see cref="CountFromLevel"/>.</param>
    private (string Shown, string ToCome, string All) CountsOf(int? fromTop, string given)
    {
        if (fromTop is null && given != CountFromLevel)
            return (given, UsualCounts, UsualCounts);
        var listed = fromTop is { } id
            ? Board.FromTop.TakeCountsOfBag(id, BetweenBags, CountOfLaterBags)
            : TakeCountsOfLevel();
        var toCome = listed ?? "";
        return TakeFirstCount(ref toCome) is { } first
            ? (Digits(first), toCome, listed!)
            : (DefaultCount, UsualCounts, UsualCounts);
    }

    /// <summary>Takes the first number off a list such as "3-7", which becomes "0,7".</summary>
    /// <returns>Null if all numbers of the list are used up.</returns>
    private static int? TakeFirstCount(ref string list)
    {
        var counts = list.Split(',', '-');
        var next = Array.FindIndex(counts, count => count.ToIntOrDefault(0) > 0);
        if (next < 0)
            return null;
        var first = counts[next].ToIntOrDefault(0);
        counts[next] = "0";
        list = string.Join(',', counts);
        return first;
    }

    private string? TakeCountsOfLevel()
    {
        if (iceBagCounts.Count == 0)
            return null;
        var first = iceBagCounts[0];
        iceBagCounts.RemoveAt(0);
        return first;
    }

    // ---- Sweets for the bags ----

    /// <summary>
    /// A sweet has been cleared. It flies to the bag of its colour that needs the fewest. If it counts for more than
    /// that, the next bag gets the rest.
    /// </summary>
    internal void Feed(SceneObject piece)
    {
        if (IceBagsOnBoard.Count == 0)
            return;
        Serve(
            Needing(IceBagsOnBoard, bag => bag.Colour() == piece.Colour()),
            Sweets.UnitsOf(piece),
            (bag, units, needsThen) =>
            {
                bag.SetCount(Need, needsThen);
                if (SmallCopy(piece, FlightDepth, themed: true) is not { } copy)
                    return;
                PendingFlights.Add(copy);
                SendInto(copy, bag.Position with { Z = FlightDepth }, 0.7f, 0.5f, 0, () =>
                    LandInBag(new FlightArrival(copy, bag == null ? null : bag.Find(ShownNumber), units))
                );
            }
        );
    }

    /// <param name="arrival">Its target is the number on the bag.</param>
    private void LandInBag(FlightArrival arrival)
    {
        if (Board.Collectors.TakeSharedSplash())
            StartClip(BoardClips.Instance.CollectorSplash);
        var number = arrival.Target == null ? null : arrival.Target.Get<TextView>();
        if (number != null)
            ShowCount(number, number.Text.ToIntOrDefault(0) - Math.Max(arrival.Count, 1));
        if (arrival.FlyingCopy == null)
            return;
        PendingFlights.Land(arrival.FlyingCopy);
        ParticleSpawner.ParticlePool.Despawn(arrival.FlyingCopy);
    }

    // ---- The number on a bag ----

    /// <summary>Shows the new number of a bag. At zero the bag is ticked, and sets out.</summary>
    public void ShowCount(TextView number, int left)
    {
        Tween.Stop(number.Object);
        number.Object.LocalScale = Vector3.One;
        number.Text = Digits(Math.Max(left, 0));
        number.Enabled = left > 0;
        number.Object.ShowPart(Check, left <= 0);
        if (left <= 0)
            SetOut(number);
    }

    private void SetOut(TextView number)
    {
        StartClip(BoardClips.Instance.IceBagTick);
        var bag = number.Object.Parent!;
        Tween.PunchScale(
            bag,
            new TweenArgs
            {
                X = 0.45f,
                Y = -0.1f,
                Time = 1,
            }
        );
        if (!IsWaiting(bag) || FindCell(bag) is not { } cell)
            return;
        bag.SetCount(Status, OnItsWay);
        if (IceBagGifts.HasExit(cell))
            Board.IceBagGifts.Send(bag, cell);
        else
            StartRoutine(Board.IceBagSteps.MoveOn(cell, number));
    }

    internal static bool IsWaiting(SceneObject bag) => bag.CountOf(Status) == Waiting;

    /// <summary>
    /// A strike with the hammer counts like one sweet. A bag for which enough sweets are on their way takes none.
    /// </summary>
    internal void Strike(SceneObject bag)
    {
        var need = bag.CountOf(Need) ?? 0;
        if (need < 1 || bag.Find(ShownNumber) is not { } counter)
            return;
        bag.SetCount(Need, need - 1);
        var number = counter.Require<TextView>();
        ShowCount(number, number.Text.ToIntOrDefault(0) - 1);
    }

    /// <summary>
    /// Shows what a bag asks for after its step. Each of its numbers comes once. After the last one, any of them
    /// follows.
    /// </summary>
    internal void ShowNextCount(TextView number)
    {
        var bag = number.Object.Parent!;
        var toCome = bag.TextOf(CountsToCome)!.Text;
        var next = TakeFirstCount(ref toCome);
        if (next is not null)
        {
            bag.TextOf(CountsToCome)!.Text = toCome;
            StartClip(BoardClips.Instance.IceBagCountUpdate);
        }

        var count = next ?? AnyOf(bag.TextOf(AllCounts)!.Text);
        ShowCount(number, count);
        bag.SetCount(Status, Waiting);
        bag.SetCount(Need, count);
        StartClip(BoardClips.Instance.IceBagDown);
        var ring = ParticleSpawner.ParticlePool.Spawn(GoalFlights.ArrivalBurst, number.Object);
        if (ring != null)
            ring.LocalPosition = new Vector3(0, 0, -0.001f);
    }

    private static int AnyOf(string counts)
    {
        List<int> all = [.. counts.Split(',', '-').Select(count => count.ToIntOrDefault(0)).Where(count => count > 0)];
        return all.Count > 0 ? Chance.Pick(all) : UsualCount;
    }

    internal void CountCollected() => collectedIceBags++;

    /// <summary>A bag leaves the board, or becomes something else.</summary>
    /// <returns>Whether it was a bag on the board.</returns>
    internal bool Forget(SceneObject bag)
    {
        if (!IceBagsOnBoard.Remove(bag))
            return false;
        var colour = bag.Colour();
        if (!IceBagsOnBoard.Exists(other => other != null && other.Colour() == colour))
            coloursOnBoard.Remove(colour);
        return true;
    }
}
