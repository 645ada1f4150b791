namespace Pelloria.Game;

/// <summary>
/// Knows which cells of a new board lie under something large, such as a bird or a cake box. They get another code than
/// the one that the level writes for them.
/// </summary>
internal sealed class CellCovers(Board board)
{
    /// <summary>All things of one kind.</summary>
    /// <param name="Code">The code of the cells below them.</param>
    /// <param name="HidesCells">No sweets lie there, and the cells show nothing themselves.</param>
    internal sealed record Kind(Footprints Places, int Code, bool HidesCells = true);

    /// <summary>Where two kinds overlap, the first one in this list decides.</summary>
    private readonly Kind[] kinds =
    [
        new(board.BigBombPlaces.BigBombFootprints, CellCode.UnderLargeThing),
        new(board.Worms.WormFootprints, CellCode.StrongJelly, HidesCells: false),
        new(board.BigWormPlaces.BigWormFootprints, CellCode.UnderLargeThing),
        new(board.CakeBoxes.BoxFootprints, CellCode.UnderLargeThing),
        new(board.SlottedBombs.BombFootprints, CellCode.UnderLargeThing),
        new(board.ConePlaces.ConeFootprints, CellCode.UnderLargeThing),
        new(board.PopsiclePlaces.PopsicleFootprints, CellCode.UnderLargeThing),
        new(board.BirdPlaces.BirdFootprints, board.BirdPlaces.GlassCode),
    ];

    /// <summary>What covers a cell; null for nothing.</summary>
    internal Kind? Find(int row, int column) => Array.Find(kinds, kind => kind.Places.Covers(row, column));
}
