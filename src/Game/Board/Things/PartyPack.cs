using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Party packs open at half their count, and give what is in them at its end.</summary>
public partial class GamePlay
{
    private static Thing PartyPackRow => new(Swapped | InRuns | PlainForBlasts | TakenByBomb | TakenByBlasts
        | RocketSpecial)
    {
        Hit = AtOnce((board, hit) => board.HitPartyPack(hit.Cell)),
    };

    /// <param name="fromJellyCount">How many hits it takes; below 1 the level's lists decide.</param>
    public void GeneratePartypackObj(SceneObject Candy, bool fromTop, string fromJellyCount) => NotMadeYet();

    private IEnumerator<Wait> OpenPartyPacks()
    {
        yield break;
    }
}
