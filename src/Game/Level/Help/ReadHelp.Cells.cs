using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which cells a step shows above the darkness, and which can be touched.</summary>
public partial class ReadHelp
{
    private const float LiftedDepth = -2;

    /// <summary>
    /// What some levels have on their cells beside sweet and tile, shown together with the tile. Depths lifted and at rest.
    /// </summary>
    private static readonly (int Level, string Child, float Lifted, float Down)[] ExtraObjects =
    [
        (23, "glow-for-power", -2, -0.1f),
        (23, "glow-for-power (bottom)", -2, -0.1f),
        (23, "plus_smoke (bottom)", -2, -0.1f),
        (23, "plus_smoke(top)", -2, -0.1f),
        (31, "teleport", float.NaN, float.NaN),
        (33, "FrozenFruit", -2, -1),
        (51, BlockManager.Tile, -2, 0),
        (51, BlockManager.Glitters, -2.1f, -0.01f),
        (61, "princess", -2.05f, -0.1f),
        (121, "ring", -2, -0.95f),
        (761, "ring", -2, -0.95f),
        (161, "IngArrow", float.NaN, float.NaN),
        (281, "ring", -2, -1),
        (346, "popsicle", -2, -0.9f),
        (346, "health", -2.1f, -2),
        (381, "bigBomb", -2, -0.9f),
        (421, "worms", -2, -0.001f),
        (481, "cone", -2, -0.9f),
        (481, "coneIce", -2.1f, -1),
        (541, "ring", -2, -0.95f),
        (611, "Fish_Trempoline2(Clone)", float.NaN, float.NaN),
        (481, "FrozenFruit", -2, -1),
        (801, "teleport", float.NaN, float.NaN),
        (1021, "robotSaucer", float.NaN, float.NaN),
    ];

    /// <summary>On these levels only the first tile has extra objects.</summary>
    private static readonly int[] FirstTileOnly = [11, 23];

    public List<BlockManager> CandyViewlist = [], BlockViewlist = [], extraList = [];

    /// <summary>The named cells, in board order whatever the order of the names.</summary>
    public static List<BlockManager> GetBlocksFromBoard(string sBlocks)
    {
        List<BlockManager> found = [];
        if (sBlocks.Length == 0 || Board == null) return found;
        var names = sBlocks.Split(',');
        foreach (var cell in Board!.Grid)
            foreach (var name in names)
                if (cell._Block != null && cell._Block.Name == name) found.Add(cell);
        return found;
    }

    public static bool isVerticleDirection(BlockManager startBlock, BlockManager endBlock) =>
        endBlock == startBlock._UpAdjacentBlock || endBlock == startBlock._DownAdjacentBlock;

    /// <summary>
    /// A step that has neither a button nor two neighbours to swap would lock the player in: the board may have changed
    /// since the lesson was written.
    /// </summary>
    private static bool CanBeDone(HelpContent step)
    {
        if (step.isSkipButton || CanUsePower(step)) return true;
        var work = step.isHint || step.Mode == HelpMode.tap ? [] : GetBlocksFromBoard(step.WorkBlocks);
        if (work.Exists(cell => cell._AdjacentBlocks.Exists(next => work.Contains(next) && GamePlayInput.CanSwap(cell, next))))
            return true;
        Log.Warn($"The lesson of level {UserProfile.CurrentLevel} has a step that cannot be done; it ends");
        return false;
    }

    internal static bool CanBegin(HelpDetails? lesson) => lesson?._HelpContent.FirstOrDefault() is { } first && CanBeDone(first);

    private void Highlight(HelpContent step)
    {
        CandyViewlist = GetBlocksFromBoard(step.CandyHLlist);
        BlockViewlist = GetBlocksFromBoard(step.BlockHLlist);
        CandyHighlight(CandyViewlist);
        BlockHighlight(BlockViewlist);
        foreach (var stick in SticksBetweenTiles()) Lift(stick, float.NaN);
        Board!.Conveyors.LampsBeside(BlockViewlist).ForEach(Raise);
        var isFirstOnly = FirstTileOnly.Contains(UserProfile.CurrentLevel);
        extraList = isFirstOnly ? [.. BlockViewlist.Take(1)] : [.. BlockViewlist];
        ExtraConditionbasedOnObject();
    }

    public static void CandyHighlight(List<BlockManager> blocks)
    {
        foreach (var cell in blocks) Lift(cell._Candy, LiftedDepth);
    }

    public static void BlockHighlight(List<BlockManager> blocks)
    {
        foreach (var cell in blocks)
            foreach (var part in TileParts(cell)) Lift(part.Object, part.HasDepth ? LiftedDepth : float.NaN);
    }

    /// <summary>All of it has its depth at once, for the sweets may move now. It stays lit until <see cref="LowerLit"/>.</summary>
    public void NoramlBlocks()
    {
        foreach (var cell in CandyViewlist) PutDown(cell._Candy, 0);
        foreach (var cell in BlockViewlist)
            foreach (var part in TileParts(cell)) PutDown(part.Object, part.HasDepth ? 0 : float.NaN);
        foreach (var stick in SticksBetweenTiles()) PutDown(stick, float.NaN);
        RevertExtraConditionbasedOnObject();
        CandyViewlist.Clear();
        BlockViewlist.Clear();
        extraList.Clear();
    }

    public void ExtraConditionbasedOnObject() => PlaceExtraObjects(true);

    public void RevertExtraConditionbasedOnObject() => PlaceExtraObjects(false);

    /// <summary>Only the given cells can be touched, and swapped with each other.</summary>
    public static void DisableCollider(List<BlockManager> blocks) => SetTouchable(cell => blocks.Contains(cell));

    public static void EnableCollider() => SetTouchable(static _ => true);

    private static void SetTouchable(Func<BlockManager, bool> wanted)
    {
        if (Board == null) return;
        foreach (var cell in Board!.Grid)
        {
            if (cell._Block == null || cell._BlockType < CellCode.FirstCell) continue;
            var area = cell._Block.Get<HitArea>();
            if (area != null) area.Enabled = wanted(cell);
        }
    }

    private void PlaceExtraObjects(bool lifted)
    {
        foreach (var (_, child, up, rest) in ExtraObjects.Where(row => row.Level == UserProfile.CurrentLevel))
            foreach (var cell in extraList)
            {
                var part = cell._Block == null ? null : cell._Block.Find(child);
                if (lifted) Lift(part, up);
                else PutDown(part, rest);
            }
    }

    /// <summary>The sticks between tiles that are shown.</summary>
    private IEnumerable<SceneObject?> SticksBetweenTiles() => Board == null ? [] : Board.Sticks.All
        .Where(stick => BlockViewlist.Contains(stick._FirstBlock) && BlockViewlist.Contains(stick._SecondBlock))
        .Select(stick => stick._Stick);

    /// <summary>What covers the cell, and the tile behind it, which keeps its depth.</summary>
    private static (SceneObject? Object, bool HasDepth)[] TileParts(BlockManager cell) =>
        cell._Block == null ? [] : [(cell._Block.Find("root"), true), (cell._Block.Find(BlockManager.Tile), false)];

    private static void Lift(SceneObject? part, float depth)
    {
        if (part == null) return;
        part.SetLayer(SceneLayers.Lifted, true);
        SetDepth(part, depth);
    }

    private void PutDown(SceneObject? part, float depth)
    {
        if (part == null) return;
        foreach (var lit in part.SelfAndBelow()) raised.Add((lit, SceneLayers.Board));
        SetDepth(part, depth);
    }

    /// <param name="depth">NaN leaves it as it is.</param>
    private static void SetDepth(SceneObject part, float depth)
    {
        if (!float.IsNaN(depth)) part.LocalPosition = part.LocalPosition with { Z = depth };
    }
}
