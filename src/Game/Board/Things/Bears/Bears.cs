using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Bears are the <see cref="HiddenObjects"/> of levels with a boss. They lie under the same paper, over two or three
/// cells. A found bear flies at the boss and hurts him.
/// </summary>
public sealed class Bears : BoardThing
{
    /// <summary>The damage that a bear does to the boss, in percent.</summary>
    internal const int Damage = 8,
        DamageOfSmall = 5;

    // ---- From the level ----

    /// <param name="IsTurned">It lies the other way round.</param>
    private sealed record BearDefinition(CellLine Line, BearShape Shape, bool IsTurned);

    private readonly List<BearDefinition> bearsOfLevel = [];

    internal void Read(LevelDocument document)
    {
        if (!IsOpen(Objective.Bears))
            return;
        var rows = document.GetInts("bearsBlockX");
        var columns = document.GetInts("bearsBlockY");
        var sizes = document.GetInts("bearsSizeRow");
        // Only a level without bears may leave this list out.
        var turns = document.Has("bearsFlip") ? document.GetBools("bearsFlip") : [];
        LevelChecks.RequireOneEach("bearsBlockX", rows, columns);
        LevelChecks.RequireOneEach("bearsBlockX", rows, sizes);
        LevelChecks.RequireOneEach("bearsBlockX", rows, turns);
        for (var i = 0; i < rows.Count; i++)
        {
            var shape = BearShape.Of(sizes[i]);
            var line = new CellLine(rows[i], columns[i], shape.Length, shape.IsVertical);
            bearsOfLevel.Add(new BearDefinition(line, shape, turns[i]));
        }
    }

    internal bool WillCover(int row, int column) => bearsOfLevel.Exists(bear => bear.Line.Covers(row, column));

    internal void PlaceAll()
    {
        foreach (var bear in bearsOfLevel)
            Place(bear.Line.CellsFor("bearsBlockX"), bear.Shape, bear.IsTurned);
    }

    private void Place(List<Cell> cells, BearShape shape, bool isTurned)
    {
        var template = shape.IsSmall ? "HiddenObjBoss2" : "HiddenObjBoss1";
        var picture = Board.HiddenObjectPlaces.Hide(template, cells, isTurned);
        if (picture == null)
            return;
        var (place, angle) = isTurned ? shape.Turned : shape.Straight;
        picture.LocalPosition = new Vector3(place, 0);
        picture.LocalAngle = angle;
    }

    // ---- Found ----

    /// <summary>A found bear flies at the boss like a rocket.</summary>
    /// <param name="length">On how many cells it lay. A small bear does less damage.</param>
    internal IEnumerator<Wait> FlyAtBoss(SceneObject bear, int length)
    {
        const float untilFlight = 0.7f;
        var boss = BossAnimations.Instance;
        if (boss != null)
            boss.PlaySound(BossSounds.RocketFound);
        yield return Wait.Seconds(untilFlight);
        var canHurtBoss = IsUndecided && IsOpen(Objective.BossHealth);
        if (!canHurtBoss || bear == null)
        {
            Destroy(bear);
            yield break;
        }

        bear.Add<BossHitFlight>().StartAnimation(bear.Position, Board.BossFigure.Face with { Z = -1 });
        if (boss != null)
            boss.PlaySound(BossSounds.RocketFlies);
        yield return Wait.Seconds(BossHitFlight.UntilHit);
        Destroy(bear);
        Board.BossFigure.ShowHit("mole_hit", null);
        Board.BossDamage.Hit(length == BearShape.SmallLength ? DamageOfSmall : Damage);
    }
}
