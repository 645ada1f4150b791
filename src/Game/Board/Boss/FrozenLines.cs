using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The rows and columns that the boss's snowballs have covered with snow.</summary>
public sealed class FrozenLines : BoardPart
{
    private List<int> frozenRows = [];
    private List<int> frozenColumns = [];

    internal bool HasAny => frozenRows.Count + frozenColumns.Count > 0;

    internal bool HasRowOf(Cell cell) => frozenRows.Contains(cell.Row);

    internal bool HasColumnOf(Cell cell) => frozenColumns.Contains(cell.Column);

    /// <summary>A snowball has hit a cell: snow covers its row, its column, or both.</summary>
    internal IEnumerator<Wait> Freeze(Cell cell, SnowballAttack attack)
    {
        const float frostDepth = -1,
            timeToSpread = 0.45f;
        PlayBossSound(BossSounds.SnowballHits);
        List<Cell> frozen = [];
        var middle = PlayCentre with { Z = frostDepth };
        var place = cell.Tile.Position;
        if (attack is SnowballAttack.RowAndColumn or SnowballAttack.Row)
        {
            frozenRows.Add(cell.Row);
            ShowFrost(Grid.Rows[cell.Row], frozen);
            ShowStripe(middle with { Y = place.Y }, angle: 0);
        }

        if (attack is SnowballAttack.RowAndColumn or SnowballAttack.Column)
        {
            frozenColumns.Add(cell.Column);
            ShowFrost(Grid.Column(cell.Column), frozen);
            ShowStripe(middle with { X = place.X }, angle: 90);
        }

        yield return Wait.Seconds(timeToSpread);
        Board.SnowOnBoard.Freeze(frozen);
    }

    /// <param name="frozen">The cells of the line are added. One that lies on two lines shows the frost once.</param>
    private static void ShowFrost(IEnumerable<Cell> line, List<Cell> frozen)
    {
        const float depth = -7;
        foreach (var cell in line)
            if (!cell.IsHole && frozen.AddOnce(cell))
                ParticleSpawner.ParticlePool.Spawn("freeze", position: cell.Tile.Position with { Z = depth });
    }

    private static void ShowStripe(Vector3 middle, float angle)
    {
        ParticleSpawner.ParticlePool.Spawn("yeti_ice_stripe", position: middle, angle: angle);
        PlayBossSound(BossSounds.SnowSpreads);
    }

    private static void PlayBossSound(string clip)
    {
        var boss = BossAnimations.Instance;
        if (boss != null)
            boss.PlaySound(clip);
    }

    /// <summary>The snow gets thinner after each move. A line without any can be frozen again.</summary>
    /// <param name="thawLine">Thaws the cells of a line, and says whether any snow is left on it.</param>
    internal void Thaw(Func<IEnumerable<Cell>, bool> thawLine)
    {
        frozenRows.RemoveAll(row => !thawLine(Grid.Rows[row]));
        frozenColumns.RemoveAll(column => !thawLine(Grid.Column(column)));
    }
}
