using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honeycombs of several cells collect sweets of one colour.</summary>
public partial class GamePlay
{
    private static Thing ShapedHoneycombRow => new(NoAnchor | Stays | HoldsCandyBags);

    public List<shapedHCManager> shapedHCList = [], doneShapedHC = [];
    public float HoneyCombDelay;
    public int shapedHCCounter;
    public TextView? ShapedHCTxt;

    /// <param name="main">The cell that carries the picture of the whole shape.</param>
    /// <param name="id">Shape, from 1.</param>
    public void GenerateShapedHC(SceneObject Candy, int candyNo, bool main, int id, int count)
    {
        Recolour(Candy, candyNo);
        ShowOwnPicture(Candy, false);
        Candy.SetKind(ObjectKind.ShapedHoneycomb);
        if (!main) return;
        var shape = id.ToString(CultureInfo.InvariantCulture);
        var look = AddPart(Candy, "GamePlay/shapedHC_" + shape, "shapedHC", new Vector3(0, 0, -0.01f));
        if (look == null) return;
        SetPicture(look.Require("shape"), $"pattern{Candy.Colour()}_{shape}");
        var number = look.Require("badge").Require(Number);
        number.Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
        number.SetActive(true);
    }

    private IEnumerator<Wait> CollectShapedHoneycombs()
    {
        yield break;
    }

    /// <summary>One unit for a candy, whatever its badge says.</summary>
    private void FeedShapedHoneycombs(SceneObject candy)
    {
        var honeycomb = shapedHCList.Where(one => one._Color == candy.Colour() && one._Count > 0 && NumberOf(one) != null)
            .MinBy(one => one._Count);
        if (honeycomb is null) return;
        HoneyCombDelay = HoneyCombDelay > 1 ? 0 : HoneyCombDelay + 0.1f;
        honeycomb._Count--;
        if (honeycomb._Count < 1) doneShapedHC.AddOnce(honeycomb);
        if (SmallCopy(candy, 0.1f, themed: false) is not { } copy) return;
        SendInto(copy, NumberOf(honeycomb)!.Position with { Z = 0 }, 0.5f, 0.5f, HoneyCombDelay, () => LandInHoneycomb(copy, honeycomb));
    }

    private static SceneObject? NumberOf(shapedHCManager honeycomb)
    {
        var carrier = honeycomb._ShapeBlocks[0]._Candy;
        return carrier == null ? null : carrier.Find("shapedHC/badge/main");
    }

    private void LandInHoneycomb(SceneObject copy, shapedHCManager honeycomb)
    {
        StartClip(GamePlaySounds.instance.shapedHcCount);
        StartClip(GamePlaySounds.instance.shapedHcJellySplash);
        EffectAt(Chance.Pick(honeycomb._ShapeBlocks), "shaped_honey_splash_" + honeycomb._Color.ToString(CultureInfo.InvariantCulture));
        var number = NumberOf(honeycomb);
        if (number != null)
        {
            var shape = number.Parent!.Parent!;
            shape.DoScale(0.97f, 0.1f).OnComplete(() => shape.LocalScale = Vector3.One);
            number.Parent.ShowPart("shaped_honey_badge_blink", true);
        }

        destroyCandiesForSHC(copy, number, 1);
    }

    public void destroyCandiesForSHC(SceneObject candySmall, SceneObject? targetObj, int countToReduce)
    {
        if (candySmall == null) return;
        candySmall.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(candySmall);
        var number = targetObj == null ? null : targetObj.Get<TextView>();
        if (number == null) return;
        var left = number.Text.TryParseInt(0) - Math.Max(countToReduce, 1);
        if (left >= 0) number.Text = left.ToString(CultureInfo.InvariantCulture);
        number.Object.DoScale(0.65f, 0.1f).OnComplete(() => number.Object.DoScale(1, 0.1f));
    }

    private static bool IsFull(shapedHCManager honeycomb)
    {
        var carrier = honeycomb._ShapeBlocks[0]._Candy;
        var shape = carrier == null ? null : carrier.Find("shapedHC");
        return shape != null && shape.Find("badge/main") == null;
    }
}

/// <summary>A honeycomb of several cells that collects candies of one colour.</summary>
public sealed class shapedHCManager(int color, int count, List<BlockManager> shapeBlocks)
{
    public int _Color = color;

    /// <summary>Candies still to collect.</summary>
    public int _Count = count;

    /// <summary>The first cell carries the picture.</summary>
    public List<BlockManager> _ShapeBlocks = shapeBlocks;
}
