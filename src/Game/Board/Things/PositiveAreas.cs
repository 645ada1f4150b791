using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Rectangles in which a match of three leaves a special behind, and specials bring more points.</summary>
public sealed class PositiveAreas : ThingOnBoard
{
    private const int PositivePowerScore = 200, PositiveMatchScore = 250;

    internal const int AreaBonus = 300;

    /// <summary>The lesson about positive areas promises a stripe.</summary>
    private const int PositiveAreaLesson = 51;

    private List<List<BlockManager>> positiveAreas = [];

    /// <summary>What a match inside a positive area makes (<see cref="PowerType"/>).</summary>
    private List<int> posAreaPowersList = [];

    private List<float> posAreaPowersProb = [];

    internal IEnumerable<BlockManager> Cells => positiveAreas.SelectMany(area => area);

    internal void Read(LevelDocument level)
    {
        level.ReadChances("PosAreaPowerList", ref posAreaPowersList, ref posAreaPowersProb, "PosAreaPowerProb");
        if (!level.Has("posAreaX")) return;
        var (rows, columns) = (level.Ints("posAreaX"), level.Ints("posAreaY"));
        var (widths, heights) = (level.Ints("posAreaWidth"), level.Ints("posAreaHeight"));
        LevelReader.RequireOneEach("posAreaX", rows, columns);
        LevelReader.RequireOneEach("posAreaX", rows, widths);
        LevelReader.RequireOneEach("posAreaX", rows, heights);
        for (var i = 0; i < rows.Count; i++)
            Add([.. CellShapes.Block(heights[i], widths[i]).Select(cell => LevelReader.Cell("posAreaX", rows[i] + cell.Row, columns[i] + cell.Column))]);
    }

    internal void Add(List<BlockManager> area) => positiveAreas.Add(area);

    internal bool HasCell(BlockManager cell) => positiveAreas.Exists(area => area.Contains(cell));

    internal bool LiesInPositiveAreas(List<BlockManager> cells) =>
        positiveAreas.Count > 0 && cells.TrueForAll(HasCell);

    internal int PositivePowerHere()
    {
        var drawn = PickPositivePower();
        return Board.currentLevelHelpDetails is { LevelNo: PositiveAreaLesson } ? PowerType.StripeUp : drawn;
    }

    internal int PickPositivePower() =>
        PickWeighted(posAreaPowersList, posAreaPowersProb)
        ?? Chance.Range(PowerType.StripeUp, PowerType.ColourBomb + 1);

    /// <summary>A match of three inside a positive area leaves a special behind.</summary>
    internal IEnumerator<Wait> MakePositivePower(BlockManager anchor, int power, List<List<BlockManager>> groups)
    {
        foreach (var cell in groups.SelectMany(group => group).Append(anchor))
            if (cell._Candy != null)
                ParticleSpawner.ParticlePool.Spawn("Positive-candy", position: cell._Candy.Position - Vector3.UnitZ);
        StartClip(GamePlaySounds.instance.positiveAreaPowerGeneration);
        yield return StartRoutine(Board.MatchResolver.AddPowerEffectToProperCandy(anchor, power, Downgrade: true, isSwipe: true, groups, PowerType.Line, isFromAnim: true));
        AddPoints(PositivePowerScore, anchor);
        AddPoints(PositiveMatchScore, anchor);
    }

    /// <summary>Called as the board begins to slide in; if it doesn't slide, as its level starts.</summary>
    internal void MarkPositiveAreas()
    {
        foreach (var cell in Cells)
        {
            var tile = cell._Block.Find(BlockManager.Tile);
            if (tile != null) tile.Require<sp2dSprite>().SetSprite("Positive-area-pattern");
            if (cell._Block.Find(BlockManager.Glitters) != null) continue;
            if (Templates.Load("Prefabs/GamePlay/positive_area") is not { } template) return;
            var frame = template.Spawn(cell._Block);
            frame.Name = BlockManager.Glitters;
            frame.LocalPosition = new Vector3(0, 0, -0.01f);
        }
    }

    /// <summary>After the board was laid out anew for another orientation.</summary>
    internal IEnumerator<Wait> EnableGlitters()
    {
        yield return Wait.Seconds(1);
        // A board that is still sliding in gets them later.
        foreach (var cell in Cells)
            if (cell._Block.Find(BlockManager.Glitters) is { } glitters) glitters.SetActive(true);
    }
}
