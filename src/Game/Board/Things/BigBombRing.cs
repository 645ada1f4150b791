using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Big-bomb rings turn sweets into specials when their slots are full.</summary>
public partial class GamePlay
{
    public List<List<BlockManager>> newringggBlocks = [], newringggBlocksList = [];
    public List<int> newringggColours = [], newRingggPowersList = [];
    public List<RingggManager> newgroupOfRinggg = [];
    public int newringggCounter;
    public TextView? newringggTxt;
    public List<float> newRingggPowersProb = [];

    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectBigBombRings()
    {
        yield break;
    }
}
