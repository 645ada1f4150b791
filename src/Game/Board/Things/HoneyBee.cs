using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honey bees are freed from their jar and make honey jars.</summary>
public partial class GamePlay
{
    private static Thing HoneyBeeRow => new(NoAnchor | TakenByBlasts | ClearedByTwoBombs | Post | HitWithoutStick
        | RocketObstacle)
    {
        Hit = AtOnce((board, hit) => board.case58(hit.Cell, false)),
        HitBeside = AtOnce((board, hit) => board.case58(hit.Cell, true)),
    };

    public List<BlockManager> readyForHoneyBee = [];

    /// <summary>Of each jar in <see cref="readyForHoneyBee"/>: colour, throws, count and columns.</summary>
    public List<int> _HcandyNo = [], _TotalHCCount = [];

    public List<string> _OnHoneyCombCount = [], _HoneyCombColumns = [], HoneyBeeInfo = [], OnHComb_Count = [],
        HComb_Columns = [];

    /// <summary>Honey bees made so far.</summary>
    public int HBeeCount;

    public List<int> HoneyBee_Count = [], BeeHComb_Count = [];

    /// <param name="count">Hits until the bee is free, where the level's list has no entry for it.</param>
    public void GenerateHoneyBee(SceneObject Candy, int candyNo, int count) => NotMadeYet();

    public void case58(BlockManager b, bool fromAdjecentMatch) => ClearUnhandled(b);

    private IEnumerator<Wait> ReleaseHoneyBees()
    {
        yield break;
    }
}
