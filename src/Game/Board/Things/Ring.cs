using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Rings ("cakes") wait for sweets of their colours.</summary>
public partial class GamePlay
{
    public List<List<BlockManager>> ringggBlocks = [], ringggBlocksList = [];
    public List<int> ringggColours = [], doneRings = [];
    public List<RingggManager> groupOfRinggg = [];
    public float delayForRinggg;
    public int cakeBoxCnt, cakecollectCnt, ringggCounter;
    public TextView? ringggTxt;

    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectRings()
    {
        yield break;
    }

    /// <summary>Each unit goes to the open ring that needs the fewest of the colour.</summary>
    private void FeedRings(SceneObject candy, List<RingggManager> rings)
    {
        if (rings.Count == 0) return;
        for (var units = UnitsOf(candy); units > 0; units--)
            rings.Where(ring => !ring.IsCompleted && ring.colorCountInRing(candy.Colour()) > 0)
                .MinBy(ring => ring.colorCountInRing(candy.Colour()))
                ?.updateColorCountInRing(candy.Colour(), 1, candy, Object);
    }
}
