using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Birds behind glass ("princesses").</summary>
public partial class GamePlay
{
    public List<List<BlockManager>> princessBlocks = [], princessBlocksList = [];

    /// <summary>Still behind glass.</summary>
    public int princessCounter;

    public int totalPrincess;
    public TextView? princessTxt;
    public List<int> completedPrincess = [];
    public bool fillPrincess;

    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectBirds()
    {
        yield break;
    }

    private void CrackBirdGlass(BlockManager cell)
    {
        cell._BlockType = LastVacantStone;
        SplinterBirdGlass(cell, 0.5f);
    }

    private void BreakBirdGlass(BlockManager cell, int bird)
    {
        princessBlocksList[bird].Remove(cell);
        SplinterBirdGlass(cell, 0);
        Destroy(cell._Block.Find("princess/glass/glassObject"));
    }

    private void SplinterBirdGlass(BlockManager cell, float alpha)
    {
        AddPoints(750, cell);
        StartClip(getSound("BirdSounds", "Layer_Break_Sound"));
        var bird = cell._Block.Find("princess");
        if (bird == null) return;
        var glass = bird.Find("glass");
        var picture = glass == null ? null : glass.Get<SpriteView>();
        if (picture != null) picture.Color = picture.Color.WithAlpha(alpha);
        var splinters = bird.Find("glassBreakParticle");
        if (splinters == null) return;
        splinters.Position = bird.Position with { Z = -5.25f };
        splinters.SetActive(true);
    }
}
