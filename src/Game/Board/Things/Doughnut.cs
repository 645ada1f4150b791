/*
 * Turns pieces into doughnut boxes and handles hits on boxes and doughnuts. The two rows pass a
 * hit on: a box has its cell cleared in a single call, while a doughnut goes through a routine
 * with waits between its effects and the clearing.
 */
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Doughnut boxes, and the doughnuts that come out of them.</summary>
public partial class GamePlay
{
    private static Thing DoughnutBoxRow => new(Swapped | PlainForBlasts | TakenByBomb | TakenByBlasts)
    {
        Hit = AtOnce((board, hit) => board.case45(hit.Candy, true)),
    };

    private static Thing DoughnutRow => new(Sweet | TakenByBomb | TakenByBlasts)
    {
        Hit = (board, hit) => board.CollectDoughnut(hit),
    };

    /// <summary>The colours that the boxes ask for.</summary>
    public List<int> ColorToDisplayForDC = [];

    public List<int> ColorToDisplayProbForDC = [], ColorToDisplayCountForDC = [];

    /// <param name="fromTop">Not used.</param>
    /// <param name="fromJellyCount">Not used.</param>
    public void GenerateDoubleCounterObj(SceneObject Candy, bool fromTop, string fromJellyCount)
    {
        Recolour(Candy, 0);
        SetPicture(Candy, "double-counter");
        Candy.Name = Candy.PlainName() + ",dcObj";
        Candy.SetKind(ObjectKind.DoughnutBox);
        setCandyScale(Candy);
    }

    /// <summary>
    /// Finds the cell from the piece; if it has none, nothing happens.
    /// </summary>
    public void case45(SceneObject Candy, bool isFromPower)
    {
        if (returnBlockForCandy(Candy) is { } cell) ClearUnhandled(cell);
    }

    private IEnumerator<Wait> CollectDoughnut(ObjectHit hit)
    {
        // One less in Z puts the particles in front of the doughnut.
        if (!collectedToOneBlocks.Contains(hit.Cell))
            ParticleSpawner.ParticlePool.Spawn("Doughnut_Destory_" + hit.ColourText, position: hit.Candy.Position with { Z = hit.Candy.Position.Z - 1 });
        if (!completedHoneyComb.Contains(hit.Candy))
        {
            yield return Wait.Seconds(0.1f);
            // The cell may have changed during the wait, so it is looked at again.
            if (hit.Cell._Candy != null && hit.Cell._Candy.Get<Visual>() != null) collectAnim(hit.Cell);
        }

        ClearCell(hit.Cell, hit.Candy);
        // The routine thus lasts 0.5 seconds, or 0.4 if the piece is in completedHoneyComb.
        yield return Wait.Seconds(0.4f);
    }
}
