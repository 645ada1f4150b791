using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Sweets and the specials made of them. Their hits are in the rooms Damage and Specials.</summary>
public partial class GamePlay
{
    private static Thing CandyRow => new(Sweet | BombPartner | Taken | Counted)
    {
        Hit = (board, hit) => board.ClearCandy(hit),
        Picture = Coloured("", isThemed: true),
    };

    private static Thing StripeUpRow => new(Swapped | InRuns | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastStripe(hit, BlastLine.Column),
        Picture = Coloured("_Stripe_Up", isThemed: true),
    };

    private static Thing StripeSideRow => new(Swapped | InRuns | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastStripe(hit, BlastLine.Row),
        Picture = Coloured("_Stripe_Side", isThemed: true),
    };

    private static Thing WrapperRow => new(Swapped | InRuns | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastWrapper(hit),
        Picture = Coloured("_Wrapper"),
    };

    private static Thing ColourBombRow => new(Swapped | InRuns | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastColourBomb(hit),
        Picture = (_, _) => null,
    };

    private static Thing SpecialRow => new(HammerProof | Swapped | Special);

    private static Thing CrossRow => new(Swapped | InRuns | NotInHints | Taken)
    {
        Hit = (board, hit) => board.BlastCross(hit),
    };

    private static Thing WrapperPlusRow => new(Swapped | InRuns | MatchedAfterSwap | Special | FiresAtTheEnd
        | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastWrapperPlus(hit),
        Picture = Coloured("_Wrapper_Plus", isThemed: true),
    };

    private static Thing PlusRow => new(HammerProof | WalkedOver);

    private static Thing FreezeBlastRow => new(HammerProof | Swapped | NotInHints | Special | FiresAtTheEnd | TakenByBlasts
        | ClearedByTwoBombs | RocketSpecial | StopsWalkers)
    {
        Hit = AtOnce((board, hit) => board.BlastFreeze(hit)),
    };

    private static Thing RocketSquareRow => new(Swapped | InRuns | MatchedAfterSwap | Special | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.case47(hit.Cell, hit.Candy),
    };

    public void GenerateBunchOfCandys(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        Candy.SetKind(ObjectKind.Candy);
    }

    /// <summary>A sweet in the costume of a feast.</summary>
    public void GenerateGhostCandy(SceneObject Candy)
    {
        var ghost = Dress(Candy, "GamePlay/ghost", BoardObject.Ghost, Vector3.Zero);
        if (ghost != null)
        {
            ghost.Tag = Digits(goodiesId);
            ghost.ShowPart("img", false);
            var goodies = ghost.Find("Christmas_objects") is var part && part != null ? part.Get<christmasObjects>() : null;
            if (goodies != null)
            {
                goodies.SetChristmasGoodies(goodiesId);
                goodies.CallShakeAnim();
            }
        }

        Candy.Name = NameOfFirstColour(",ghost");
        Candy.SetKind(ObjectKind.Ghost);
        SetBadgeOutline(Candy);
        disableBadge(Candy);
        setCandyScale(Candy);
    }
}
