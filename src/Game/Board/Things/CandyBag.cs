using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Candy bags change their place from move to move.</summary>
public partial class GamePlay
{
    private static Thing CandyBagRow => new(Swapped | InRuns | MatchedAfterSwap | Post | NeverSpecial
        | HoldsCandyBags)
    {
        Hit = (board, hit) => board.case37(hit.Cell, hit.Candy),
    };

    public List<int> CandybagEntryColumns = [], candyBagTopNo = [], candyBagToBringForceFully = [],
        candyBagPowersList = [];
    public List<string> candyBagTopNoHealth = [];
    public int candyBagCounter;
    public TextView? candyBagTxt;
    public List<SceneObject> CandybagContainer = [];
    public List<float> candyBagPowersProb = [];

    public const int WholeBag = 3;

    /// <param name="bagHealth">Hits until it bursts.</param>
    public void GenerateCandyBag(SceneObject Candy, int candyNo, bool fromTop, int bagHealth)
    {
        Recolour(Candy, candyNo);
        var plain = Candy.PlainName();
        var bag = Dress(Candy, "GamePlay/candyBag" + Digits(Candy.Colour()), "CandyBag", Vector3.Zero);
        if (bag != null && bagHealth < WholeBag) SetPicture(bag, plain + (bagHealth == 2 ? "_bag2" : "_bag3"));
        Remember(Candy, "health", bagHealth);
        // It rests for a move before it begins to sink.
        if (fromTop) new SceneObject("fromTopBag", Candy);
        Candy.SetKind(ObjectKind.CandyBag);
        CandybagContainer.Add(Candy);
        setCandyScale(Candy);
    }

    public IEnumerator<Wait> case37(BlockManager b, SceneObject _Candy) => ClearUnhandledInSteps(b);

    /// <summary>
    /// Whether a bag may change places with what is on another cell: the one below, one of the two beside that, or the other
    /// end of a teleport. Sticks close the way there.
    /// </summary>
    public bool canReplacedByCandyBag(BlockManager startBlock, BlockManager? endBlock)
    {
        if (endBlock is not { IsPlayable: true } || endBlock._Candy == null || HoldsCandyBags.Has(endBlock._Candy.Kind())) return false;
        if (!isStickUsed) return true;
        var beside = endBlock == startBlock._LeftDownAdjacentBlock ? startBlock._LeftAdjacentBlock
            : endBlock == startBlock._RightDownAdjacentBlock ? startBlock._RightAdjacentBlock : null;
        return beside is null
            ? CountSticks(startBlock, endBlock) == 0
            : CountSticks(startBlock, beside) + CountSticks(beside, endBlock) == 0;
    }

    private IEnumerator<Wait> checkForCandyBag()
    {
        yield break;
    }

    private IEnumerator<Wait> MoveCandyBag()
    {
        yield break;
    }

    /// <summary>A broken bag. Each one of a move flies a little longer, so that they arrive one after the other.</summary>
    public IEnumerator<Wait> CollectCandyBag(BlockManager block, SceneObject candySmall)
    {
        var icon = IconOf(OrderId.CandyBag);
        if (icon == null)
        {
            yield return Wait.Frame;
            Destroy(candySmall);
            yield break;
        }

        var way = WayTo(candySmall.Position, icon.Position - new Vector3(0, 0.3f, 0));
        speedCount = speedCount < 2.4f ? speedCount + 0.1f : 0.6f;
        yield return Wait.Seconds(0.2f);
        if (candySmall == null) yield break;
        foreach (var part in (string[])["candy_bag_change-1", "LightningBolt1", "LightningBolt2", "LightningBolt3"])
            candySmall.ShowPart(part, false);
        if (candySmall.Get<StateAnimator>() is { } animator) animator.Enabled = false;
        Tween.ScaleTo(candySmall, new TweenArgs { Scale = new Vector3(0.5f, 0.5f, 1), Time = speedCount, Ease = Ease.InCubic });
        SendToRow(candySmall, icon, way, speedCount, Ease.OutSine, nameof(destroyCollectCandyBag));
    }

    public void destroyCollectCandyBag(collectCandyComplete ccc) => TakeIn(ccc, IconPop);
}
