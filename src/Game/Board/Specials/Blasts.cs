using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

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
    internal List<Cell> BlastedCells = [];

    /// <summary>What comes next is no part of the blast.</summary>
    internal void Forget() => BlastedCells.Clear();

    [PerStep]
    private List<int> columnsWithRockets = [], rowsWithRockets = [];

    /// <summary>Where a rocket flies to, by its direction: 1 up, 2 right, 3 down, 4 left.</summary>
    private static readonly (Vector2 To, float Angle)[] RocketDirections =
        [default, (new(0, 15), 0), (new(12, 0), -90), (new(0, -15), 180), (new(-12, 0), 90)];

    private const int BlastRings = 7;

    [PerStep]
    private List<Cell> checkedCells = [], cellsWithHitBirds = [];

    /// <param name="direction">1 column, 2 row, 3 both, 4 three columns, 5 three rows, 6 diagonals.</param>
    /// <param name="byPower">A power strikes here: what stands on the cell is no special that goes off.</param>
    /// <param name="partner">The other one of two specials that were swapped gives the second line its colour.</param>
    internal List<Cell> GetLines(Cell? start, int direction, bool byPower = false,
        Cell? partner = null)
    {
        List<Cell> found = [];
        if (start is null) return found;
        BlastedCells.Add(start);
        if (!byPower) TakeOrigin(start, found);
        var colour = BlastColour(start);
        var second = partner is null ? colour : BlastColour(partner);
        switch (direction)
        {
            case BlastLine.Column:
                TakeColumn(start, found, colour);
                break;
            case BlastLine.Row:
                TakeRow(start, found, colour);
                break;
            case BlastLine.RowAndColumn:
                TakeColumn(start, found, byPower ? PowerColumnColour : colour);
                TakeRow(start, found, byPower ? PowerRowColour : second);
                break;
            case BlastLine.ThreeColumns:
                foreach (var cell in Abreast(start, start.Left, start.Right)) TakeColumn(cell, found, colour);
                break;
            case BlastLine.ThreeRows:
                foreach (var cell in Abreast(start, start.Up, start.Down)) TakeRow(cell, found, second);
                break;
            case BlastLine.Diagonals:
                TakeDiagonals(start, found);
                break;
        }

        QueueBlasted(found);
        StartRoutine(Board.SleepingSweets.FollowBlast(start, found));
        return found;
    }

    /// <summary>
    /// The blast spreads in four arms, and from each to its sides; birds and snow shield what lies behind them. A corner
    /// belongs to two arms.
    /// </summary>
    /// <param name="size">3 or 5 cells a side.</param>
    /// <param name="takesMiddle">What stands in the middle is the special that goes off.</param>
    /// <param name="byPower">The power of the power bar strikes here.</param>
    internal List<Cell> GetSquare(Cell? cell, int size, bool showsBlast, bool takesMiddle,
        bool byPower = false)
    {
        List<Cell> found = [];
        if (cell is null) return found;
        if (takesMiddle && !byPower && cell.Piece != null) TakeOrigin(cell, found);
        if (showsBlast) ShowAreaBlast(cell, size, byPower);
        // The power's own darkness has just ended.
        if (!byPower) StartRoutine(Board.Spotlight.DimForSquare());

        var reach = size / 2;
        var takesBags = byPower && size == 3;
        (int, int)[] upright = [(-1, 0), (1, 0)], lying = [(0, -1), (0, 1)];
        Take(cell);
        foreach (var arm in upright) Spread(cell, arm, reach, lying);
        foreach (var arm in lying) Spread(cell, arm, reach, upright);
        QueueBlasted(found);
        StartRoutine(Board.SleepingSweets.FollowBlast(cell, found));
        return found;

        void Take(Cell cell) => TakeCell(cell, found, takesCandyBags: takesBags);

        // What lies further out comes first.
        void Spread(Cell from, (int Down, int Right) step, int left, (int, int)[] sides)
        {
            if (Grid.CellAt(from.Row + step.Down, from.Column + step.Right) is not { } cell) return;
            if (!Board.Birds.HaveGlassOrSnowOn(cell))
            {
                foreach (var side in sides) Spread(cell, side, reach, []);
                if (left > 1) Spread(cell, step, left - 1, sides);
            }

            Take(cell);
        }
    }

    /// <summary>What a colour bomb takes: itself, then everything of its colour from the top left.</summary>
    /// <param name="hit">Gets the cells to hit once the bomb's trails have landed. Covered ones, too, whose objects stay.</param>
    internal List<Cell> GetAlike(Cell? cell, List<Cell> hit)
    {
        List<Cell> found = [];
        if (cell is null || cell.Piece == null) return found;
        TakeOrigin(cell, found);
        // With the marker in its name nothing is like it: two bombs that were swapped leave the board to their combination.
        if (!Board.Combinations.IsBombWithBomb) cell.Piece.Name = cell.Piece.PlainName();
        TakeAlike(found, cell.Piece.Name, hit);
        return found;
    }

    /// <summary>Every object of exactly this name that can be taken.</summary>
    internal List<Cell> GetAlike(string name, List<Cell> hit)
    {
        List<Cell> found = [];
        TakeAlike(found, name, hit);
        return found;
    }

    private void TakeAlike(List<Cell> found, string name, List<Cell> hit)
    {
        foreach (var cell in Grid.CellsWhere(cell => cell.Piece != null && !cell.Piece.Name.Contains("Chocolate")))
            if (CanBombTake(cell, name, 1) && Admit(cell, found)) hit.Add(cell);
    }

    /// <summary>Whether a colour bomb takes the cell's object; mode 0 when it was swapped, 1 when it looks for itself.</summary>
    internal bool CanBombTake(Cell cell, string name, int mode) =>
        cell.Piece != null && cell.Piece.Name == name && IsTakenByBomb(cell.Piece.Kind(), isSwapped: mode == 0)
        && CellCode.IsMatchable(cell.Code);

    /// <summary>A bomb that was swapped leaves rocket squares alone, one that looks for itself wobble toys.</summary>
    private static bool IsTakenByBomb(int kind, bool isSwapped) =>
        Trait.TakenByBomb.Has(kind) && kind != (isSwapped ? PieceKind.RocketSquare : PieceKind.WobbleToy);

    private void TakeColumn(Cell cell, List<Cell> found, int colour)
    {
        if (columnsWithRockets.AddOnce(cell.Column))
        {
            FireRocket(cell, 1, colour);
            FireRocket(cell, 3, colour);
        }

        StartRoutine(Board.Spotlight.DimForLine());
        WalkBlast(cell, found, -1, 0, AlongColumn, TowardsLower);
        WalkBlast(cell, found, 1, 0, AlongColumn, TowardsHigher);
        StartRoutine(Board.BlastWaves.WaveAlongColumns(cell, 1));
    }

    private void TakeRow(Cell cell, List<Cell> found, int colour)
    {
        if (rowsWithRockets.AddOnce(cell.Row))
        {
            FireRocket(cell, 2, colour);
            FireRocket(cell, 4, colour);
        }

        StartRoutine(Board.Spotlight.DimForLine());
        WalkBlast(cell, found, 0, -1, AlongRow, TowardsLower);
        WalkBlast(cell, found, 0, 1, AlongRow, TowardsHigher);
        StartRoutine(Board.BlastWaves.WaveAlongRows(cell, 1));
    }

    private void TakeDiagonals(Cell cell, List<Cell> found)
    {
        foreach (var (down, right) in ((int, int)[])[(-1, -1), (1, 1), (-1, 1), (1, -1)])
            WalkBlast(cell, found, down, right, Diagonal, TowardsLower);
    }

    private List<Cell> Abreast(Cell middle, params ReadOnlySpan<Cell?> sides)
    {
        List<Cell> cells = [middle];
        foreach (var side in sides)
        {
            if (side is null) continue;
            BlastedCells.Add(side);
            cells.Add(side);
        }

        return cells;
    }

    /// <summary>Goes on until the edge, or until something holds the blast up. The first cell is where it starts.</summary>
    private void WalkBlast(Cell from, List<Cell> found, int down, int right, string along, int sense)
    {
        for (Cell? cell = from; cell is not null; cell = Grid.CellAt(cell.Row + down, cell.Column + right))
            if (TakeAndCheckEnd(cell, found, along, sense)) return;
    }

    /// <summary>Takes one cell of a line. True when the line ends there: at a stick, a bird or snow.</summary>
    /// <param name="along">"H" along a row, "V" along a column; diagonals pass sticks.</param>
    /// <param name="sense">1 towards higher rows and columns, 0 towards lower ones.</param>
    private bool TakeAndCheckEnd(Cell cell, List<Cell> found, string along, int sense)
    {
        var isHeld = along.Length > 0 && Board.Sticks.HitStickAhead(cell, along == AlongRow, sense == TowardsHigher);
        TakeCell(cell, found);
        if (!Board.Birds.HaveGlassOn(cell) && !cellsWithHitBirds.Contains(cell)) return isHeld || cell.Code == CellCode.Snow;
        cellsWithHitBirds.Add(cell);
        return true;
    }

    /// <param name="takesCandyBags">The wrapper of the power bar takes candy bags too.</param>
    internal void TakeCell(Cell cell, List<Cell> taken, bool takesCandyBags = false)
    {
        if (Admit(cell, taken, takesCandyBags)) Board.HitCell(cell);
    }

    /// <summary>Lists what a blast can take.</summary>
    /// <returns>Whether the cell is to be hit: each one once.</returns>
    private bool Admit(Cell cell, List<Cell> taken, bool takesCandyBags = false)
    {
        if (!checkedCells.AddOnce(cell)) return false;
        var kind = cell.IsPlayable && cell.Piece != null ? cell.Piece.Kind() : PieceKind.None;
        // Water drops are only hit: they leave through their trays.
        if (kind != PieceKind.WaterDrop)
        {
            var isTaken = Trait.TakenByBlasts.Has(kind) || (takesCandyBags && kind == PieceKind.CandyBag);
            var isListed = taken.Contains(cell) || Board.Unsettled.CellsToClear.Contains(cell);
            if (BlastedCells.Count > 0 && !(isTaken && isListed)) BlastedCells.AddOnce(cell);
            if (isTaken && !isListed) taken.Add(cell);
        }

        return true;
    }

    internal void HitAll(List<Cell> cells)
    {
        foreach (var cell in cells) Board.HitCell(cell);
    }

    /// <summary>The special itself comes first, and as a plain sweet: so it does not go off again.</summary>
    private static void TakeOrigin(Cell cell, List<Cell> found)
    {
        if (cell.Piece != null) cell.Piece.SetKind(PieceKind.Sweet);
        found.Add(cell);
    }

    /// <summary>What a blast takes waits with the matched cells.</summary>
    private void QueueBlasted(List<Cell> cells)
    {
        foreach (var cell in cells)
        {
            if (!Board.Unsettled.AddToClear(cell)) continue;
            if (HoldsKind(cell, PieceKind.Ghost) && !LevelScreen.Instance!.IsPowerInUse) Board.GhostSweets.ShowCollectedCount(cell.Tile.Position, 1);
        }
    }

    private static int BlastColour(Cell cell) =>
        cell.Piece != null && cell.Piece.Colour() is > 0 and var colour ? colour : Chance.Pick(Board.Instance!.ColourBag.Colours);

    /// <summary>A rocket flies from the cell over the edge of the board.</summary>
    private void FireRocket(Cell first, int direction, int colour)
    {
        const float speed = 7;
        var (way, angle) = RocketDirections[direction];
        var rocket = ParticleSpawner.ParticlePool.Spawn("Rocket_" + colour.ToString(CultureInfo.InvariantCulture),
            position: first.Tile.Position with { Z = EffectDepth }, angle: angle);
        if (rocket == null) return;
        var trail = rocket.Find("root");
        if (trail != null && trail.Get<TrailView>() is { } ribbon && ribbon != null) ribbon.Clear();
        var end = way.X == 0 ? rocket.Position with { Y = way.Y } : rocket.Position with { X = way.X };
        // Fast at first, so that it stays ahead of what falls into its line.
        rocket.DoMove(end, Vector3.Distance(rocket.Position, end) / speed).SetEase(Ease.OutQuad)
            .OnComplete(() => ParticleSpawner.ParticlePool.Despawn(rocket));
    }

    private void ShowAreaBlast(Cell centre, int size, bool isPower)
    {
        const float depth = -7.55f, ringDelay = 0.05f;
        var place = centre.Tile.Position;
        var scaled = place with { Z = depth };
        if (centre.Piece != null && size == 5)
            ParticleSpawner.ParticlePool.Spawn("bomb+bomb-final", position: place with { Z = -1 });
        else if (centre.Piece != null && !isPower)
            ParticleSpawner.ParticlePool.Spawn("soda_blast_" + BlastColour(centre).ToString(CultureInfo.InvariantCulture), position: scaled);
        if (isPower)
        {
            var blast = ParticleSpawner.ParticlePool.Spawn("Bomb_power", position: scaled);
            if (blast != null) blast.SetLayer(AboveDarkness, withChildren: true);
        }

        for (var ring = 1; ring <= BlastRings; ring++)
        {
            StartRoutine(Board.BlastWaves.WaveAlongColumns(centre, ring, ringDelay * (ring - 1)));
            StartRoutine(Board.BlastWaves.WaveAlongRows(centre, ring, ringDelay * (ring - 1)));
        }
    }

    /// <summary>Ghosts sound in their own way.</summary>
    internal void PlayStripeSound(SceneObject? stripe) => PlayBlastSound(true, HasChild(stripe, PieceNames.Ghost) ? 1 : 0);

    internal void PlayWrapperSound(SceneObject? wrapper) => PlayBlastSound(false, HasChild(wrapper, PieceNames.WrapperGhost) ? 1 : 0);

    /// <param name="powerType">1 when a ghost goes off.</param>
    internal void PlayBlastSound(bool isStripe, int powerType)
    {
        var sounds = BoardClips.Instance;
        StartClip((isStripe, powerType != 0) switch
        {
            (true, true) => sounds.GhostStripeBlast,
            (true, false) => sounds.StripeBlast,
            (false, true) => sounds.GhostWrapperBlast,
            (false, false) => sounds.WrapperBlast,
        });
    }
}
