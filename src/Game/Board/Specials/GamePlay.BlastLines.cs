using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The cells that a blast along lines takes. Asking for them hits what covers them, shows the rockets and darkens the
/// board; clearing them is left to whoever asked.
/// </summary>
public partial class GamePlay
{
    private const string AlongRow = "H", AlongColumn = "V", Diagonal = "";
    private const int TowardsLower = 0, TowardsHigher = 1;

    /// <summary>The colours of the rockets that a power sends along a column and a row.</summary>
    private const int PowerColumnColour = 5, PowerRowColour = 7;

    [PerStep]
    public List<BlockManager> GetEntireLineBlockList = [];

    [PerStep]
    public List<int> colsWithRays = [], rowsWithRays = [];

    /// <summary>Where a rocket flies to, by its direction: 1 up, 2 right, 3 down, 4 left.</summary>
    private static readonly (Vector2 To, float Angle)[] RocketDirections =
        [default, (new(0, 15), 0), (new(12, 0), -90), (new(0, -15), 180), (new(-12, 0), 90)];

    /// <param name="Direction">1 column, 2 row, 3 both, 4 three columns, 5 three rows, 6 diagonals.</param>
    /// <param name="inGamePower">A power strikes here: what stands on the cell is no special that goes off.</param>
    /// <param name="b2">The other one of two specials that were swapped gives the second line its colour.</param>
    public List<BlockManager> GetEntireLineByBlock(BlockManager? b, int Direction, bool particle = false, bool inGamePower = false,
        BlockManager? b2 = null)
    {
        List<BlockManager> found = [];
        if (b is null) return found;
        GetEntireLineBlockList.Add(b);
        if (!inGamePower) TakeOrigin(b, found);
        var colour = BlastColour(b);
        var second = b2 is null ? colour : BlastColour(b2);
        switch (Direction)
        {
            case BlastLine.Column:
                getVerticalLine(b, found, colour);
                break;
            case BlastLine.Row:
                getHorizontalLine(b, found, colour);
                break;
            case BlastLine.RowAndColumn:
                getVerticalLine(b, found, inGamePower ? PowerColumnColour : colour);
                getHorizontalLine(b, found, inGamePower ? PowerRowColour : second);
                break;
            case BlastLine.ThreeColumns:
                foreach (var cell in Abreast(b, b._LeftAdjacentBlock, b._RightAdjacentBlock)) getVerticalLine(cell, found, colour);
                break;
            case BlastLine.ThreeRows:
                foreach (var cell in Abreast(b, b._UpAdjacentBlock, b._DownAdjacentBlock)) getHorizontalLine(cell, found, second);
                break;
            case BlastLine.Diagonals:
                getCrossLines(b, found);
                break;
        }

        QueueBlasted(found);
        return found;
    }

    public void getVerticalLine(BlockManager b, List<BlockManager> MatchFoundBlocks, int candyNo)
    {
        if (colsWithRays.AddOnce(b._ColumnID))
        {
            RocketFireAnimation(b, 1, candyNo);
            RocketFireAnimation(b, 3, candyNo);
        }

        StartRoutine(BlackBgAnim());
        WalkBlast(b, MatchFoundBlocks, -1, 0, AlongColumn, TowardsLower);
        WalkBlast(b, MatchFoundBlocks, 1, 0, AlongColumn, TowardsHigher);
        StartRoutine(columnWaveEffect(b, 1));
    }

    public void getHorizontalLine(BlockManager b, List<BlockManager> MatchFoundBlocks, int candyNo)
    {
        if (rowsWithRays.AddOnce(b._RowID))
        {
            RocketFireAnimation(b, 2, candyNo);
            RocketFireAnimation(b, 4, candyNo);
        }

        StartRoutine(BlackBgAnim());
        WalkBlast(b, MatchFoundBlocks, 0, -1, AlongRow, TowardsLower);
        WalkBlast(b, MatchFoundBlocks, 0, 1, AlongRow, TowardsHigher);
        StartRoutine(rowWaveEffect(b, 1));
    }

    public void getCrossLines(BlockManager b, List<BlockManager> MatchFoundBlocks)
    {
        foreach (var (down, right) in ((int, int)[])[(-1, -1), (1, 1), (-1, 1), (1, -1)])
            WalkBlast(b, MatchFoundBlocks, down, right, Diagonal, TowardsLower);
    }

    /// <summary>A rocket flies from the cell over the edge of the board.</summary>
    public void RocketFireAnimation(BlockManager first, int R_dir, int CandyNo)
    {
        const float speed = 7;
        var (way, angle) = RocketDirections[R_dir];
        var rocket = ParticleSpawner.ParticlePool.Spawn("Rocket_" + CandyNo.ToString(CultureInfo.InvariantCulture),
            position: first._Block.Position with { Z = EffectDepth }, angle: angle);
        if (rocket == null) return;
        var trail = rocket.Find("root");
        if (trail != null && trail.Get<TrailView>() is { } ribbon && ribbon != null) ribbon.Clear();
        var end = way.X == 0 ? rocket.Position with { Y = way.Y } : rocket.Position with { X = way.X };
        // Fast at first, so that it stays ahead of what falls into its line.
        rocket.DoMove(end, Vector3.Distance(rocket.Position, end) / speed).SetEase(Ease.OutQuad)
            .OnComplete(() => ParticleSpawner.ParticlePool.Despawn(rocket));
    }

    /// <summary>Goes on until the edge, or until something holds the blast up. The first cell is where it starts.</summary>
    private void WalkBlast(BlockManager from, List<BlockManager> found, int down, int right, string along, int sense)
    {
        for (BlockManager? cell = from; cell is not null; cell = Grid.CellAt(cell._RowID + down, cell._ColumnID + right))
            if (checkForPrincess(cell, found, along, sense)) return;
    }

    private List<BlockManager> Abreast(BlockManager middle, params ReadOnlySpan<BlockManager?> sides)
    {
        List<BlockManager> cells = [middle];
        foreach (var side in sides)
        {
            if (side is null) continue;
            GetEntireLineBlockList.Add(side);
            cells.Add(side);
        }

        return cells;
    }

    /// <summary>The special itself comes first, and as a plain candy: so it does not go off again.</summary>
    private static void TakeOrigin(BlockManager cell, List<BlockManager> found)
    {
        if (cell._Candy != null) cell._Candy.SetKind(ObjectKind.Candy);
        found.Add(cell);
    }

    private static int BlastColour(BlockManager cell) =>
        cell._Candy != null && cell._Candy.Colour() is > 0 and var colour ? colour : Chance.Pick(GameProcess.instance!.ColorComb);

    /// <summary>What a blast takes waits with the matched cells.</summary>
    private void QueueBlasted(List<BlockManager> cells)
    {
        foreach (var cell in cells)
        {
            if (!matchedBlock.AddOnce(cell)) continue;
            if (HoldsKind(cell, ObjectKind.Ghost) && !GamePlayUI.instance!.isPowerInUse) GhostSweets.SetGhostParticle(cell._Block.Position, 1);
        }
    }
}
