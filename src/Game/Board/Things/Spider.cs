using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Spiders, which spin webs.</summary>
public partial class GamePlay
{
    public bool spiderLaugh;
    public int spiderKilledInSingleMove, topSpiderCounter, topSpiderInterval = 1, topSpiderAddMove, topSpiderAddCounter;
    public List<SceneObject> spiderContainer = [];

    /// <summary>Moves between two of them.</summary>
    public int spiderInterval;

    /// <summary>Columns that spiders keep to; empty is all.</summary>
    public List<int> SpiderMoveColumnList = [];

    private IEnumerator<Wait> MoveSpider()
    {
        yield break;
    }

    private void MoveSpiderWings()
    {
    }

    private IEnumerator<Wait> LetSpidersIn()
    {
        yield break;
    }

    private void ScoreSpiders()
    {
        const int perSpider = 5000;
        var killed = spiderKilledInSingleMove;
        spiderKilledInSingleMove = 0;
        if (killed > 0) AddScore(killed == 1 ? perSpider : perSpider * (killed + 1), Vector3.Zero, "-1", 0);
    }
}
