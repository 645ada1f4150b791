using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Spiders, which spin webs.</summary>
public partial class GamePlay
{
    private void ScoreSpiders()
    {
        const int perSpider = 5000;
        var killed = spiderKilledInSingleMove;
        spiderKilledInSingleMove = 0;
        if (killed > 0) AddScore(killed == 1 ? perSpider : perSpider * (killed + 1), Vector3.Zero, "-1", 0);
    }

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

    private void TearWeb(BlockManager cell)
    {
        if (flowerContainer.Contains(cell._Block)) return;
        HideCover(cell);
        var cover = cell._BlockOuterSprite;
        cell._BlockType = CellCode.Plain;
        if (cover == null || cover.Object.Name == "spider1") return;

        cover.FlipX = cover.FlipY = false;
        // The web remembers what it was spun over.
        cell._BlockType = cover.Object.Tag.TryParseInt(CellCode.Plain);
        cover.Object.Tag = SceneObject.NoTag;
        StartClip("webBreak");
        EffectOver(cell, "spider_web_break", 1.1f);
    }
}
