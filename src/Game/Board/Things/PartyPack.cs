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

    private IEnumerator<Wait> OpenPartyPacks()
    {
        yield break;
    }
}
