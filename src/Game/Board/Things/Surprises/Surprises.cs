using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What creatures and counters leave on their cell when they go: a gift such as a special sweet
/// (<see cref="SurpriseGifts"/>), a cover or obstacle such as a stone (<see cref="SurpriseCovers"/>), or a web. The
/// level says which of them may come and how often.
/// </summary>
public sealed class Surprises : BoardThing
{
    /// <summary>Gifts of good bugs.</summary>
    private List<Choice> goodBugSurprises = [];

    /// <summary>Covers that bad bugs and counters leave.</summary>
    private List<Choice> badBugSurprises = [];

    /// <summary>Forms of the webs that spiders leave, see <see cref="SpiderWebs.Forms"/>.</summary>
    private List<Choice> spiderSurprises = [];

    internal void Read(LevelDocument level)
    {
        goodBugSurprises = Choice.Read(level, "PosBugSurprise");
        badBugSurprises = Choice.Read(level, "NegBugSurprise");
        spiderSurprises = Choice.Read(level, "spiderSurprise");
    }

    /// <param name="creature"><see cref="Creatures.GoodBug"/>, <see cref="Creatures.BadBug"/> or
    /// <see cref="Creatures.SpiderBug"/>.</param>
    internal void LeaveAfterCreature(Cell cell, int creature)
    {
        switch (creature)
        {
            case Creatures.GoodBug:
                Board.SurpriseGifts.PlaceRandom(cell, goodBugSurprises);
                break;
            case Creatures.BadBug:
                Board.SurpriseCovers.LeaveAfterBugOrMystery(cell, badBugSurprises);
                break;
            case Creatures.SpiderBug:
                Board.SpiderWebs.Spin(cell, Choice.Pick(spiderSurprises) ?? Chance.Pick(SpiderWebs.Forms));
                break;
        }
    }

    internal void LeaveAfterCounter(Cell cell) => Board.SurpriseCovers.LeaveAfterCounter(cell, badBugSurprises);

    /// <summary>
    /// An empty cell, such as one that a creature has just left, gets a new sweet. One that has a sweet keeps it.
    /// Either lies in the middle of the cell.
    /// </summary>
    internal SceneObject EnsureSweet(Cell cell)
    {
        if (cell.Piece == null)
        {
            cell.Piece = Board.Refill.TakeNewSweet();
            cell.Piece.LocalScale = Vector3.One;
            cell.Code = CellCode.Filled(cell.Code);
        }

        cell.Piece.LocalPosition = cell.Tile.LocalPosition with { Z = 0 };
        return cell.Piece;
    }
}
