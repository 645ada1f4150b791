using System.Globalization;
using System.Numerics;

namespace Pelloria.Game;

/// <summary>The cells that a blast around a cell takes, and those that a colour bomb finds.</summary>
public partial class GamePlay
{
    private const int BlastRings = 7;

    /// <summary>
    /// The blast spreads in four arms, and from each to its sides; birds and snow shield what lies behind them. A corner
    /// belongs to two arms.
    /// </summary>
    /// <param name="MatrixSize">3 or 5 cells a side.</param>
    /// <param name="destroySelf">What stands in the middle is the special that goes off.</param>
    /// <param name="isFromBottomPower">The power of the power bar strikes here.</param>
    public List<BlockManager> GetSquareMatrix(BlockManager? b, int MatrixSize, bool isBlastParticle, bool destroySelf,
        bool isFromBottomPower = false)
    {
        List<BlockManager> found = [];
        if (b is null) return found;
        if (destroySelf && !isFromBottomPower && b._Candy != null) TakeOrigin(b, found);
        if (isBlastParticle) ShowAreaBlast(b, MatrixSize, isFromBottomPower);
        StartRoutine(BlackBgAnimForBlast());

        var reach = MatrixSize / 2;
        var takesBags = isFromBottomPower && MatrixSize == 3;
        (int, int)[] upright = [(-1, 0), (1, 0)], lying = [(0, -1), (0, 1)];
        Take(b);
        foreach (var arm in upright) Spread(b, arm, reach, lying);
        foreach (var arm in lying) Spread(b, arm, reach, upright);
        QueueBlasted(found);
        return found;

        void Take(BlockManager cell) => AddToListIfValid(cell, found, isFromBottomPower: takesBags);

        // What lies further out comes first.
        void Spread(BlockManager from, (int Down, int Right) step, int left, (int, int)[] sides)
        {
            if (Grid.CellAt(from._RowID + step.Down, from._ColumnID + step.Right) is not { } cell) return;
            if (!Birds.isPrincessOrSnowBlock(cell))
            {
                foreach (var side in sides) Spread(cell, side, reach, []);
                if (left > 1) Spread(cell, step, left - 1, sides);
            }

            Take(cell);
        }
    }

    /// <summary>What a colour bomb takes: itself, then everything of its colour from the top left.</summary>
    public List<BlockManager> GetAllSameTypedObject(BlockManager? block)
    {
        List<BlockManager> found = [];
        if (block is null || block._Candy == null) return found;
        TakeOrigin(block, found);
        // With the marker in its name nothing is like it: two bombs that were swapped leave the board to their combination.
        if (!isFromTwoRainbow) block._Candy.Name = block._Candy.PlainName();
        findAndAddSameInList(found, block._Candy.Name, false);
        return found;
    }

    /// <summary>Every object of exactly this name that can be taken.</summary>
    public List<BlockManager> GetAllSameTypedObject(string name, bool isFromPower)
    {
        List<BlockManager> found = [];
        findAndAddSameInList(found, name, isFromPower);
        return found;
    }

    public void findAndAddSameInList(List<BlockManager> MatchFoundBlocks, string name, bool isFromPower)
    {
        foreach (var cell in Grid.CellsWhere(cell => cell._Candy != null && !cell._Candy.Name.Contains("Chocolate")))
            if (AddToListIfValidAndMatch(cell, name, 1)) AddToListIfValid(cell, MatchFoundBlocks);
    }

    private void ShowAreaBlast(BlockManager centre, int size, bool isPower)
    {
        const float depth = -7.55f, ringDelay = 0.05f;
        var place = centre._Block.Position;
        var scaled = new Vector3(place.X * aspectDiff, place.Y * aspectDiff, depth);
        if (centre._Candy != null && size == 5)
            ParticleSpawner.ParticlePool.Spawn("bomb+bomb-final", position: place with { Z = -1 });
        else if (centre._Candy != null && !isPower)
            ParticleSpawner.ParticlePool.Spawn("soda_blast_" + BlastColour(centre).ToString(CultureInfo.InvariantCulture), position: scaled);
        if (isPower)
        {
            var blast = ParticleSpawner.ParticlePool.Spawn("Bomb_power", position: scaled);
            if (blast != null) blast.SetLayer(AboveDarkness, withChildren: true);
        }

        for (var ring = 1; ring <= BlastRings; ring++)
        {
            StartRoutine(columnWaveEffect(centre, ring, ringDelay * (ring - 1)));
            StartRoutine(rowWaveEffect(centre, ring, ringDelay * (ring - 1)));
        }
    }
}
