using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Finds the cells that a blast takes, and shows it.</summary>
public sealed class Blasts : PartOfBoard
{
    internal const int LargeSquare = 5, SmallSquare = 3;

    private const string AlongRow = "H", AlongColumn = "V", Diagonal = "";
    private const int TowardsLower = 0, TowardsHigher = 1;

    /// <summary>The colours of the rockets that a power sends along a column and a row.</summary>
    private const int PowerColumnColour = 5, PowerRowColour = 7;

    [PerStep]
    internal List<BlockManager> GetEntireLineBlockList = [];

    /// <summary>What comes next is no part of the blast.</summary>
    internal void Forget() => GetEntireLineBlockList.Clear();

    [PerStep]
    private List<int> colsWithRays = [], rowsWithRays = [];

    /// <summary>Where a rocket flies to, by its direction: 1 up, 2 right, 3 down, 4 left.</summary>
    private static readonly (Vector2 To, float Angle)[] RocketDirections =
        [default, (new(0, 15), 0), (new(12, 0), -90), (new(0, -15), 180), (new(-12, 0), 90)];

    private const int BlastRings = 7;

    [PerStep]
    private List<BlockManager> checkedForAdding = [], chkedForBirdBrk = [];

    /// <param name="Direction">1 column, 2 row, 3 both, 4 three columns, 5 three rows, 6 diagonals.</param>
    /// <param name="inGamePower">A power strikes here: what stands on the cell is no special that goes off.</param>
    /// <param name="b2">The other one of two specials that were swapped gives the second line its colour.</param>
    internal List<BlockManager> GetEntireLineByBlock(BlockManager? b, int Direction, bool particle = false, bool inGamePower = false,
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
        StartRoutine(Board.SleepingSweets.FollowBlast(b, found));
        return found;
    }

    /// <summary>
    /// The blast spreads in four arms, and from each to its sides; birds and snow shield what lies behind them. A corner
    /// belongs to two arms.
    /// </summary>
    /// <param name="MatrixSize">3 or 5 cells a side.</param>
    /// <param name="destroySelf">What stands in the middle is the special that goes off.</param>
    /// <param name="isFromBottomPower">The power of the power bar strikes here.</param>
    internal List<BlockManager> GetSquareMatrix(BlockManager? b, int MatrixSize, bool isBlastParticle, bool destroySelf,
        bool isFromBottomPower = false)
    {
        List<BlockManager> found = [];
        if (b is null) return found;
        if (destroySelf && !isFromBottomPower && b._Candy != null) TakeOrigin(b, found);
        if (isBlastParticle) ShowAreaBlast(b, MatrixSize, isFromBottomPower);
        // The power's own darkness has just ended.
        if (!isFromBottomPower) StartRoutine(Board.Spotlight.BlackBgAnimForBlast());

        var reach = MatrixSize / 2;
        var takesBags = isFromBottomPower && MatrixSize == 3;
        (int, int)[] upright = [(-1, 0), (1, 0)], lying = [(0, -1), (0, 1)];
        Take(b);
        foreach (var arm in upright) Spread(b, arm, reach, lying);
        foreach (var arm in lying) Spread(b, arm, reach, upright);
        QueueBlasted(found);
        StartRoutine(Board.SleepingSweets.FollowBlast(b, found));
        return found;

        void Take(BlockManager cell) => AddToListIfValid(cell, found, isFromBottomPower: takesBags);

        // What lies further out comes first.
        void Spread(BlockManager from, (int Down, int Right) step, int left, (int, int)[] sides)
        {
            if (Grid.CellAt(from._RowID + step.Down, from._ColumnID + step.Right) is not { } cell) return;
            if (!Board.Birds.isPrincessOrSnowBlock(cell))
            {
                foreach (var side in sides) Spread(cell, side, reach, []);
                if (left > 1) Spread(cell, step, left - 1, sides);
            }

            Take(cell);
        }
    }

    /// <summary>What a colour bomb takes: itself, then everything of its colour from the top left.</summary>
    /// <param name="hit">Gets the cells to hit once the bomb's trails have landed. Covered ones, too, whose objects stay.</param>
    internal List<BlockManager> GetAllSameTypedObject(BlockManager? block, List<BlockManager> hit)
    {
        List<BlockManager> found = [];
        if (block is null || block._Candy == null) return found;
        TakeOrigin(block, found);
        // With the marker in its name nothing is like it: two bombs that were swapped leave the board to their combination.
        if (!Board.Combinations.isFromTwoRainbow) block._Candy.Name = block._Candy.PlainName();
        findAndAddSameInList(found, block._Candy.Name, hit);
        return found;
    }

    /// <summary>Every object of exactly this name that can be taken.</summary>
    internal List<BlockManager> GetAllSameTypedObject(string name, List<BlockManager> hit)
    {
        List<BlockManager> found = [];
        findAndAddSameInList(found, name, hit);
        return found;
    }

    private void findAndAddSameInList(List<BlockManager> MatchFoundBlocks, string name, List<BlockManager> hit)
    {
        foreach (var cell in Grid.CellsWhere(cell => cell._Candy != null && !cell._Candy.Name.Contains("Chocolate")))
            if (AddToListIfValidAndMatch(cell, name, 1) && Admit(cell, MatchFoundBlocks)) hit.Add(cell);
    }

    /// <summary>Whether a colour bomb takes the cell's object; mode 0 when it was swapped, 1 when it looks for itself.</summary>
    internal bool AddToListIfValidAndMatch(BlockManager block, string CompareString, int mode) =>
        block._Candy != null && block._Candy.Name == CompareString && IsTakenByBomb(block._Candy.Kind(), isSwapped: mode == 0)
        && CellCode.IsMatchable(block._BlockType);

    /// <summary>A bomb that was swapped leaves rocket squares alone, one that looks for itself wobble toys.</summary>
    private static bool IsTakenByBomb(int kind, bool isSwapped) =>
        Trait.TakenByBomb.Has(kind) && kind != (isSwapped ? ObjectKind.RocketSquare : ObjectKind.WobbleToy);

    private void getVerticalLine(BlockManager b, List<BlockManager> MatchFoundBlocks, int candyNo)
    {
        if (colsWithRays.AddOnce(b._ColumnID))
        {
            RocketFireAnimation(b, 1, candyNo);
            RocketFireAnimation(b, 3, candyNo);
        }

        StartRoutine(Board.Spotlight.BlackBgAnim());
        WalkBlast(b, MatchFoundBlocks, -1, 0, AlongColumn, TowardsLower);
        WalkBlast(b, MatchFoundBlocks, 1, 0, AlongColumn, TowardsHigher);
        StartRoutine(Board.BlastWaves.columnWaveEffect(b, 1));
    }

    private void getHorizontalLine(BlockManager b, List<BlockManager> MatchFoundBlocks, int candyNo)
    {
        if (rowsWithRays.AddOnce(b._RowID))
        {
            RocketFireAnimation(b, 2, candyNo);
            RocketFireAnimation(b, 4, candyNo);
        }

        StartRoutine(Board.Spotlight.BlackBgAnim());
        WalkBlast(b, MatchFoundBlocks, 0, -1, AlongRow, TowardsLower);
        WalkBlast(b, MatchFoundBlocks, 0, 1, AlongRow, TowardsHigher);
        StartRoutine(Board.BlastWaves.rowWaveEffect(b, 1));
    }

    private void getCrossLines(BlockManager b, List<BlockManager> MatchFoundBlocks)
    {
        foreach (var (down, right) in ((int, int)[])[(-1, -1), (1, 1), (-1, 1), (1, -1)])
            WalkBlast(b, MatchFoundBlocks, down, right, Diagonal, TowardsLower);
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

    /// <summary>Goes on until the edge, or until something holds the blast up. The first cell is where it starts.</summary>
    private void WalkBlast(BlockManager from, List<BlockManager> found, int down, int right, string along, int sense)
    {
        for (BlockManager? cell = from; cell is not null; cell = Grid.CellAt(cell._RowID + down, cell._ColumnID + right))
            if (checkForPrincess(cell, found, along, sense)) return;
    }

    /// <summary>Takes one cell of a line. True when the line ends there: at a stick, a bird or snow.</summary>
    /// <param name="BlockHV">"H" along a row, "V" along a column; diagonals pass sticks.</param>
    /// <param name="GraterThanBlock">1 towards higher rows and columns, 0 towards lower ones.</param>
    private bool checkForPrincess(BlockManager b, List<BlockManager> MatchFoundBlocks, string BlockHV, int GraterThanBlock)
    {
        var isHeld = BlockHV.Length > 0 && Board.Sticks.HitStickAhead(b, BlockHV == AlongRow, GraterThanBlock == TowardsHigher);
        AddToListIfValid(b, MatchFoundBlocks);
        if (!Board.Birds.isPrincessBlock(b, false) && !chkedForBirdBrk.Contains(b)) return isHeld || b._BlockType == CellCode.Snow;
        chkedForBirdBrk.Add(b);
        return true;
    }

    /// <param name="isFromBottomPower">The wrapper of the power bar takes candy bags too.</param>
    internal void AddToListIfValid(BlockManager block, List<BlockManager> CurrentList, bool isFromPower = false, bool isFromBottomPower = false)
    {
        if (Admit(block, CurrentList, isFromBottomPower)) Board.DowngradeBlockEnergy(block);
    }

    /// <summary>Lists what a blast can take.</summary>
    /// <returns>Whether the cell is to be hit: each one once.</returns>
    private bool Admit(BlockManager block, List<BlockManager> CurrentList, bool isFromBottomPower = false)
    {
        if (!checkedForAdding.AddOnce(block)) return false;
        var kind = block.IsPlayable && block._Candy != null ? block._Candy.Kind() : ObjectKind.None;
        // Water drops are only hit: they leave through their trays.
        if (kind != ObjectKind.WaterDrop)
        {
            var isTaken = Trait.TakenByBlasts.Has(kind) || (isFromBottomPower && kind == ObjectKind.CandyBag);
            var isListed = CurrentList.Contains(block) || Board.matchedBlock.Contains(block);
            if (GetEntireLineBlockList.Count > 0 && !(isTaken && isListed)) GetEntireLineBlockList.AddOnce(block);
            if (isTaken && !isListed) CurrentList.Add(block);
        }

        return true;
    }

    internal void HitAll(List<BlockManager> cells)
    {
        foreach (var cell in cells) Board.DowngradeBlockEnergy(cell);
    }

    /// <summary>The special itself comes first, and as a plain candy: so it does not go off again.</summary>
    private static void TakeOrigin(BlockManager cell, List<BlockManager> found)
    {
        if (cell._Candy != null) cell._Candy.SetKind(ObjectKind.Candy);
        found.Add(cell);
    }

    /// <summary>What a blast takes waits with the matched cells.</summary>
    private void QueueBlasted(List<BlockManager> cells)
    {
        foreach (var cell in cells)
        {
            if (!Board.matchedBlock.AddOnce(cell)) continue;
            if (HoldsKind(cell, ObjectKind.Ghost) && !GamePlayUI.instance!.isPowerInUse) Board.GhostSweets.SetGhostParticle(cell._Block.Position, 1);
        }
    }

    private static int BlastColour(BlockManager cell) =>
        cell._Candy != null && cell._Candy.Colour() is > 0 and var colour ? colour : Chance.Pick(GamePlay.instance!.ColourBag.ColorComb);

    /// <summary>A rocket flies from the cell over the edge of the board.</summary>
    private void RocketFireAnimation(BlockManager first, int R_dir, int CandyNo)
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

    private void ShowAreaBlast(BlockManager centre, int size, bool isPower)
    {
        const float depth = -7.55f, ringDelay = 0.05f;
        var place = centre._Block.Position;
        var scaled = new Vector3(place.X * Board.aspectDiff, place.Y * Board.aspectDiff, depth);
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
            StartRoutine(Board.BlastWaves.columnWaveEffect(centre, ring, ringDelay * (ring - 1)));
            StartRoutine(Board.BlastWaves.rowWaveEffect(centre, ring, ringDelay * (ring - 1)));
        }
    }

    /// <summary>Ghosts sound in their own way.</summary>
    internal void SoundStripe(SceneObject? stripe) => powerBlastSounds(true, HasChild(stripe, BoardObject.Ghost) ? 1 : 0);

    internal void SoundWrapper(SceneObject? wrapper) => powerBlastSounds(false, HasChild(wrapper, BoardObject.WrapperGhost) ? 1 : 0);

    /// <param name="powerType">1 when a ghost goes off.</param>
    internal void powerBlastSounds(bool isStripe, int powerType)
    {
        var sounds = GamePlaySounds.instance;
        StartClip((isStripe, powerType != 0) switch
        {
            (true, true) => sounds.goodies_stripe,
            (true, false) => sounds.StripeBlastClip5,
            (false, true) => sounds.goodies_blast,
            (false, false) => sounds.WrapBlastClip,
        });
    }
}
