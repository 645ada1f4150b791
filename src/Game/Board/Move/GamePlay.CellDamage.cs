namespace Pelloria.Game;

/// <summary>
/// One hit on a cell: whatever reacts to it there and next to it, the sticks at its edges, and the layer that covers
/// it. The layers are in GamePlay.CellLayers.cs, the neighbours in GamePlay.NeighbourHits.cs.
/// </summary>
public partial class GamePlay
{
    /// <summary>How cells are hit: by a match of the player's swap, or by a combination.</summary>
    internal const int ByMatch = 1, ByCombination = 2;

    [PerStep]
    public List<BlockManager> downgradedBlocks = [];

    /// <summary>Where a hit came from.</summary>
    /// <param name="FromMatch">A match, by a swap or not; blasts and the hammer are none.</param>
    /// <param name="BySwipe">The player's own swap made the match.</param>
    internal readonly record struct CellHit(BlockManager Cell, bool FromMatch, bool BySwipe, bool ByHammer)
    {
        /// <summary>Colour of what stands on the cell; 0 for nothing.</summary>
        public int Colour => Cell._Candy == null ? 0 : Cell._Candy.Colour();
    }

    /// <summary>Hits a cell, at most once in a cascade step.</summary>
    /// <param name="checkForAdjacent">Also hit what is beside it.</param>
    public void DowngradeBlockEnergy(BlockManager Block, bool checkForAdjacent = false, bool fromSwap = false, bool fromSwipe = false,
        bool isFromHammer = false)
    {
        // Listed first, so that the neighbours' hits cannot come back.
        if (!downgradedBlocks.AddOnce(Block)) return;
        var hit = new CellHit(Block, fromSwap, fromSwipe, isFromHammer);
        var kind = Block.IsPlayable && Block._Candy != null ? Block._Candy.Kind() : ObjectKind.None;
        var isShielded = Trait.Shields.Has(kind) && !isFromHammer;

        List<BlockManager> reacting = [];
        if (Trait.HitOnItsCell.Has(kind)) reacting.Add(Block);
        if (checkForAdjacent) HitNeighbours(hit, reacting);
        if (Combinations.isFromTwoRainbow && kind == ObjectKind.PartyPack) PartyPacks.CountDown(Block);
        if (checkForAdjacent || !fromSwap) Sticks.HitSticksOf(Block);
        foreach (var cell in reacting) HitReacting(hit, cell);

        if (isShielded) return;
        HitLayer(hit);
        NoteOpenCell(Block);
    }

    /// <summary>Gives a cell the code it had before it was covered.</summary>
    public void SetBlockType(BlockManager Block)
    {
        var former = Block._Block.Find(Surprises.FormerCode);
        Block._BlockType = Block._Block.CountOf(Surprises.FormerCode) ?? CellCode.Plain;
        Destroy(former);
    }

    /// <summary>A jar that has come free collects; an open cell takes part in what follows.</summary>
    internal void NoteOpenCell(BlockManager cell)
    {
        if (cell._Candy != null && CellCode.IsOpenOrWired(cell._BlockType)) HoneyJars.Register(cell._Candy);
        if (cell.IsPlayable) NoteChanged(cell);
    }

    private void NoteChanged(BlockManager cell)
    {
        affectedBlockTemp.AddOnce(cell);
        affectedColumns.AddOnce(cell._ColumnID);
    }
}
