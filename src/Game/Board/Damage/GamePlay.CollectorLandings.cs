/*
 * Finishes the flights of copies sent to a jar or another collector: the shown number drops by the
 * units that arrived, and the copy is destroyed or goes back to the pool. IsFirstSplash and
 * CountArrival share splashDone and splashedObject, so a target splashes once until a number runs
 * out, which clears the list for all targets. reduceHCCountInHammer has no flight and lowers the
 * stored and the shown count together.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Small copies arrive at the collector for which they were counted. The collector's need was lowered when they set
/// off; its number follows now.
/// </summary>
public partial class GamePlay
{
    private const string PretzelJar = "pretzelJar/jar-1";

    public void destroyPretzelForJar(collectCandyComplete ccc)
    {
        Destroy(ccc.candySmall);
        StartClip(GamePlaySounds.instance.pretzelGoInJar);
        var jar = ccc.targetObj == null ? null : ccc.targetObj.Find(PretzelJar);
        if (jar == null) return;
        if (IsFirstSplash(ccc.targetObj!))
        {
            var (glass, full) = (jar.Get<sp2dSprite>(), jar.Find("jarFill"));
            // Only a glass showing "jar-2" takes over the picture of its "jarFill" part; other
            // pictures stay.
            if (glass != null && full != null && glass.Sprite == "jar-2") glass.Sprite = full.Require<SpriteView>().Sprite;
            ParticleSpawner.ParticlePool.Spawn("pretzel_jar_in", position: ccc.targetObj!.Position - new Vector3(0, 0, 0.05f));
        }

        Trigger(ccc.targetObj, PretzelJar, "HoneyJumpIn");
        CountArrival(jar.TextOf(Number), ccc.countToReduce);
    }

    public void destroyCandiesForColorBlast(collectCandyComplete ccc)
    {
        var jar = ccc.targetObj;
        if (jar != null)
        {
            // A missing copy, or a picture name without a colour from 1 to 7, counts as colour 0.
            var colour = ccc.candySmall == null ? 0 : BoardColourOf(ccc.candySmall.Require<SpriteView>().Sprite);
            // IsFirstSplash comes last because it enters the jar in the list; a jar without the
            // matching blast part must not be entered.
            if (jar.Find($"{BoardObject.CandyName(colour)}_Blast") != null && IsFirstSplash(jar)) StartRoutine(mixerCollectAnimation(jar, colour));
            CountArrival(jar.TextOf(Number), ccc.countToReduce);
        }

        ParticleSpawner.ParticlePool.Despawn(ccc.candySmall);
    }

    public void destroyCandiesForSHC(SceneObject candySmall, SceneObject? targetObj, int countToReduce)
    {
        if (candySmall == null) return;
        // A reused copy must start at full size.
        candySmall.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(candySmall);
        var number = targetObj == null ? null : targetObj.Get<TextView>();
        if (number == null) return;
        // An arrival takes off at least one: "3" with 0 units becomes "2".
        var left = number.Text.TryParseInt(0) - Math.Max(countToReduce, 1);
        // Zero is still written here, unlike in CountArrival; a result below zero leaves the old
        // text.
        if (left >= 0) number.Text = left.ToString(CultureInfo.InvariantCulture);
        number.Object.DoScale(0.65f, 0.1f).OnComplete(() => number.Object.DoScale(1, 0.1f));
    }

    public void destroyCandiesForColorDiamond(collectCandyComplete ccc) =>
        ParticleSpawner.ParticlePool.Despawn(ccc.candySmall);

    public IEnumerator<Wait> mixerCollectAnimation(SceneObject ccc, int candyType)
    {
        var splash = AddPart(ccc, "GamePlay/honeycomb_in", "honeycomb_in(Clone)", new Vector3(0, 0.234f, -1));
        yield return Wait.Seconds(3);
        if (splash != null) Destroy(splash);
    }

    /// <summary>A power takes one off a jar.</summary>
    public void reduceHCCountInHammer(BlockManager block)
    {
        var jar = block._Candy;
        // Jars without a visible number or a "hide" count are left alone.
        if (jar == null || jar.Find(Number) == null || jar.CountOf("hide") is not { } count) return;
        count = Math.Max(count - 1, 0);
        jar.SetCount("hide", count);
        jar.SetCount(Number, count);
        if (count > 0) return;
        Destroy(jar.Find(Number));
        // AddOnce keeps a jar that is hit again at zero from being queued twice.
        if (jar.IsKind(ObjectKind.CollectorJar)) generateColorBlast.AddOnce(jar);
    }

    private bool IsFirstSplash(SceneObject target)
    {
        splashDone = true;
        // True only if the target was not yet in the list.
        return splashedObject.AddOnce(target);
    }

    /// <summary>The last number stays until the jar goes off.</summary>
    private void CountArrival(TextView? number, int units)
    {
        if (number == null) return;
        // "5" with 2 units shows "3". "1" with 1 unit gives 0, so the text stays "1" and the
        // splash list is cleared.
        var left = number.Text.TryParseInt(0) - Math.Max(units, 1);
        if (left >= 1)
        {
            number.Text = left.ToString(CultureInfo.InvariantCulture);
            return;
        }

        splashDone = false;
        splashedObject.Clear();
    }

    /// <summary>The colour in the name of a picture such as "Candy_3_key".</summary>
    private static int BoardColourOf(string picture) =>
        picture.Length > BoardObject.CandyPrefix.Length && picture[BoardObject.CandyPrefix.Length] is >= '1' and <= '7' and var digit
            ? digit - '0' : 0;
}
