using Pelloria.Game;

namespace Pelloria.Tools.PlayRecord;

/// <summary>Puts things on a board that lie on four cells. The board knows their cells, but shows no figure.</summary>
internal static class LargeThings
{
    /// <summary>Codes of the cells below such a thing. One that is listed three times comes more often.</summary>
    internal static readonly int[] CodesBelow =
    [
        CellCode.TwoVacantStones,
        CellCode.LastVacantStone,
        CellCode.LastVacantStone,
        CellCode.LastVacantStone,
        CellCode.LastHighLayerStack,
        CellCode.VacantStrongJelly,
        CellCode.VacantJelly,
    ];

    private static readonly Action<Board, List<Cell>>[] Adders =
    [
        (board, cells) => board.JellyBears.Add(new JellyBear(cells)),
        (board, cells) => board.Worms.AllWorms.Add(new Worm(cells)),
        (board, cells) => board.Cones.Add(new Cone(cells)),
        (board, cells) => board.Birds.Add(new Bird(cells)),
        (board, cells) => board.CakeBoxes.AllBoxes.Add(MakeSlottedThing(cells)),
        (board, cells) => board.BigWorms.BigWormCells.Add([.. cells]),
        (board, cells) => board.SlottedBombs.BombsWithSlots.Add(MakeSlottedThing(cells)),
        (board, cells) => board.Popsicles.Add(new Popsicle(cells)),
        (board, cells) => board.BigBombs.Add(new BigBomb(cells)),
    ];

    internal static void AddAny(Board board, IEnumerable<Cell> cells, Random random) =>
        Adders[random.Next(Adders.Length)](board, [.. cells]);

    /// <summary>It is never full, as its only slot waits for a colour that no sweet has.</summary>
    private static SlottedThing MakeSlottedThing(List<Cell> cells) =>
        new(cells, [new WantedSweets(Colour: 0, Count: int.MaxValue)], onProgress: _ => { });
}
