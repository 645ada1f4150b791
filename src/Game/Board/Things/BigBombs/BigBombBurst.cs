using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how one of the <see cref="BigBombs"/> bursts. It throws small bombs at plain sweets, which become wrapped
/// ones.
/// </summary>
public sealed class BigBombBurst : BoardThing
{
    /// <param name="sweets">Plain sweets. Those that this bomb hits leave the list, so that no other bomb throws
    /// there.</param>
    internal void Run(BigBomb bomb, List<Cell> sweets)
    {
        var targets = TakeTargets(bomb, sweets);
        var tile = bomb.FirstCell.Tile;
        Destroy(tile.Find(HealthPart));
        if (tile.Find(BigBombs.FigureName) is not { } figure)
            return;

        var place = figure.Require(BigBombs.Body).Position - new Vector3(0, 0, 5);
        ShowBlast(figure, place);
        Destroy(figure);
        foreach (var target in targets)
            Throw(place, target);
    }

    /// <summary>Any sweets, but first those in the columns that the level names for this bomb.</summary>
    private static List<Cell> TakeTargets(BigBomb bomb, List<Cell> sweets)
    {
        Chance.Shuffle(sweets);
        var targetColumnsFirst = sweets.OrderByDescending(cell => bomb.TargetColumns.Contains(cell.Column));
        var targets = targetColumnsFirst.Take(bomb.SmallBombs).ToList();
        sweets.RemoveAll(targets.Contains);
        return targets;
    }

    private void ShowBlast(SceneObject figure, Vector3 place)
    {
        // The sound set has kept the name of an earlier look of these bombs.
        const string sound = "Pumpkin_Dish_Break";
        var blast = figure.Require("root/big_bomb_blast").Copy(Object, active: true);
        blast.Position = place;
        Destroy(blast, 2);
        PlaySound(GetSound(BigBombs.Sounds, sound));
    }

    /// <summary>
    /// A small bomb of any colour flies to a cell. As it lands, <see cref="BigBombFlight"/> makes a wrapped sweet of
    /// the sweet there.
    /// </summary>
    private void Throw(Vector3 from, Cell cell)
    {
        const float halfOfFlight = SpecialFlight.FlightTime / 2,
            sizeAtStart = 0.25f,
            sizeHalfWay = 1.5f;
        var sweet = cell.Piece!;
        var colour = Chance.Pick(Board.ColourBag.Colours);
        var bomb = Templates.Load("GamePlay/Bomb_" + FormatNumber(colour))?.Spawn(sweet);
        if (bomb == null)
            return;
        bomb.Position = from;
        bomb.LocalScale = new Vector3(sizeAtStart);
        bomb.DoScale(sizeHalfWay, halfOfFlight)
            .SetEase(Ease.Linear)
            .OnComplete(() => bomb.DoScale(1, halfOfFlight).SetEase(Ease.Linear));
        bomb.Add<BigBombFlight>().StartAnimation(from, sweet.Position, cell, SpecialType.Wrapper, colour);
    }
}
