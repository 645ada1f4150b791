using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Cups of ice cream, which players see as cupcakes, take the places of plain sweets, and are matched like sweets of
/// their colour. Then their ice cream flies to its goal. They come from <see cref="IceCreamMachines"/> or from the top.
/// </summary>
public sealed class IceCreamCups : BoardThing
{
    /// <summary>
    /// Cups bring these points only in levels that ask for ice cream. Stars follow from this: "LevelWorkshop --tune"
    /// finds them anew.
    /// </summary>
    private const int PointsForOrderedCup = 5000;

    /// <summary>Columns where machines may put their cups. An empty list is all columns.</summary>
    private List<int> cupColumns = [];

    /// <summary>Colours that cups of machines may have. An empty list is all colours of the level.</summary>
    private List<Choice> cupColours = [];

    private readonly OrderTally collectedIceCreams = new();

    internal void Read(LevelDocument level)
    {
        // The level editor writes -1 for "any column".
        cupColumns = level.GetInts("IceCreamFillerColumn", []).FindAll(column => column >= 0);
        if (level.FindElement("IceCreamList") is not { } cups)
            return;
        var colours = cups.GetInts("ColorNo");
        List<float> percents = [.. cups.GetInts("ColorProb").Take(colours.Count)];
        if (percents.Count < colours.Count)
            throw new LevelException("IceCreamList/ColorProb", "has too few entries");
        // A level may leave some of them open.
        Shares.Complete(percents);
        cupColours = [.. colours.Zip(percents, (colour, percent) => new Choice(colour, percent))];
    }

    /// <summary>Sweets that a cup may replace, in random order.</summary>
    internal List<Cell> FindTargets()
    {
        var targets = Grid.GetPlainSweetCells();
        if (cupColumns.Count > 0)
            targets.RemoveAll(cell => !cupColumns.Contains(cell.Column));
        ShuffleList(targets);
        return targets;
    }

    /// <summary>
    /// The colour of the next cup of a machine, which shows the ice cream before there is a cup. So a colour that the
    /// level leaves open is drawn here.
    /// </summary>
    internal int PickColour()
    {
        // Levels may also write -1, which leaves the colour open.
        return Choice.Pick(cupColours) is { } colour and >= 0 ? colour : ColourBag.PickRandomColour();
    }

    /// <param name="colour">0 draws a colour of the level.</param>
    internal void Make(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        piece.SetKind(PieceKind.IceCreamCup);
        var cup = ReplacePicture(piece, "GamePlay/icecream", "icecream", new Vector3(0, 0.06f, -0.02f));
        piece.LocalScale = Vector3.One;
        if (cup != null)
            ShowIceCream(cup, piece.Colour());
    }

    private static void ShowIceCream(SceneObject cup, int colour)
    {
        var ice = cup.Require("icecream");
        SetPicture(ice, PictureOf(colour));
        ice.LocalPosition = new Vector3(0, -0.05f, -0.01f);
        cup.Require("plate").DoScale(1, 0.35f).SetEase(Ease.OutSine);
        AddPart(cup, "GamePlay/yogurt_idle", "yogurt_idle", new Vector3(0.03f, -0.05f, -0.05f));
    }

    internal static string PictureOf(int colour) => PieceNames.SweetName(colour) + "_Cherry";

    private void Collect(PieceHit hit)
    {
        var icon = IconOf(OrderId.IceCream);
        if (!IsWon && icon != null)
        {
            AddPoints(PointsForOrderedCup);
            SendIceCream(hit, icon);
        }

        ShowSplash(hit.Piece);
        collectedIceCreams.Count++;
    }

    /// <summary>The ice cream of a matched cup flies to its goal.</summary>
    private void SendIceCream(PieceHit hit, SceneObject icon)
    {
        var copy = Templates.Load("Prefabs/GamePlay/CollectIceCreamFiller")?.Spawn(Object);
        if (copy == null)
            return;
        copy.Position = hit.Cell.Tile.Position with { Z = copy.Position.Z };
        SetPicture(copy, PictureOf(hit.Piece.Colour()));
        PlaySound(BoardClips.Instance.IceCreamMoving, 0.5f);
        var path = GoalPaths.OfSmallCopy(icon, copy.Position);
        GoalFlights.SendToGoal(copy, icon, new FlightPlan(path, Time: 1, Ease.Linear), GoalArrivals.EndFlight);
        FlightMotion.GrowAndShrink(copy);
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        Matchable | Post | BlocksIceBags | BlocksCandyBags | BlocksWebs | BlocksStones | PassedByJellyMonsters;

    internal static ThingRules Rules => new(Traits)
    {
        Hit = ThenClear((board, hit) => board.IceCreamCups.Collect(hit)),
        Forms =
        [
            new(ThingForm.NoLevelId, "", at => at.Board.IceCreamCups.Make(at.Piece, at.Colour))
            {
                HasColours = true,
                FromTop =
                [
                    FromTopKind.Several(FromTopId.SeveralIceCreamCups),
                    FromTopKind.One(FromTopId.IceCreamCupOfColour),
                ],
            },
        ],
        Orders =
        [
            new(OrderId.IceCream, "objYogurt", board => board.IceCreamCups.collectedIceCreams)
            {
                RocketTargetKind = PieceKind.IceCreamCup,
            },
        ],
    };
}
