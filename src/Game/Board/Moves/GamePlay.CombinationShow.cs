using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Steps that the combinations of two specials share: how they open, what the player sees, how they clear.</summary>
public partial class GamePlay
{
    /// <summary>How cells are hit: by a match of the player's swap, or by a combination.</summary>
    private const int ByMatch = 1, ByCombination = 2;

    private const float TrailTime = 1;

    /// <summary>Pairs of specials swapped together.</summary>
    public int stripeWrap, stripeChoc, stripeSpec, wrapWrap, wrapChoc, wrapSpec, chocChoc, chocSpec, specSpec;

    public TextView? stripeWrapTxt, stripeChocTxt, stripeSpecTxt, wrapWrapTxt, wrapChocTxt, wrapSpecTxt, chocChocTxt,
        chocSpecTxt, specSpecTxt;

    /// <summary>The level's character cheers, the points count, and the swap is never undone.</summary>
    private void BeginCombination(Swap swap, int score)
    {
        if (Girl_Character.instance != null) Girl_Character.instance.OnPowerCombination();
        if (score > 0) AddPoints(score, swap.Start);
        swap.Consume();
    }

    /// <summary>A special swells and trembles before it goes off.</summary>
    private void SwellUp(SceneObject candy, float time)
    {
        StartClip(GamePlaySounds.instance.power_combo_shake);
        Tween.ScaleTo(candy, new TweenArgs { X = 2, Y = 2, Time = time, Ease = Ease.OutCirc });
        Tween.ShakePosition(candy,
            new TweenArgs { X = 0.15f, Y = 0.15f, Delay = 0.1f, Speed = 0.3f, Ease = Ease.OutCirc });
    }

    /// <summary>Clears cells as a blast does: what stands beside them is not hit.</summary>
    private IEnumerator<Wait> Blast(List<BlockManager> cells, int matchFromSwiped)
    {
        addToMatchedBlock(cells, matchFromSwiped: matchFromSwiped);
        yield return StartRoutine(UpdateMatchBlocks());
    }

    // ---- Spotlight ----

    private const float LightTime = 0.15f;

    private static readonly string[] HiddenCellParts = ["root", "bears", "worms"];

    /// <summary>What the spotlight has hidden. Some of it may have left its cell before the light is back.</summary>
    private readonly List<GroupAlpha> unlit = [];

    /// <summary>Fades the board out but for the targets and the objects of the given registers.</summary>
    private void SpotlightOn(IEnumerable<BlockManager> targets, params ReadOnlySpan<List<SceneObject>> exempt)
    {
        HashSet<object> shown = [.. targets];
        foreach (var register in exempt) shown.UnionWith(register);
        foreach (var cell in Grid._BlockList.SelectMany(row => row))
        {
            foreach (var name in HiddenCellParts) Unlight(cell._Block.Find(name));
            if (!shown.Contains(cell) && !shown.Contains(cell._Candy!)) Unlight(cell._Candy);
        }

        Fade([.. unlit], 1, 0);
    }

    private void SpotlightOff()
    {
        List<GroupAlpha> hidden = [.. unlit];
        unlit.Clear();
        Fade(hidden, 0, 1).OnComplete(() => hidden.ForEach(part => Destroy(part)));
    }

    private void Unlight(SceneObject? part)
    {
        if (part != null) unlit.Add(part.GetOrAdd<GroupAlpha>());
    }

    /// <summary>One tween for all: those of the sweets are stopped when they leave the board.</summary>
    private static TweenHandle Fade(List<GroupAlpha> parts, float from, float to) =>
        Tween.Value(from, to, LightTime, alpha =>
        {
            foreach (var part in parts)
                if (part != null) part.Alpha = alpha;
        });

    // ---- Colour trails ----

    /// <summary>Sends a trail to each target. With a power, the object there becomes that special as the trail lands.</summary>
    private IEnumerator<Wait> SendTrails(List<BlockManager> targets, Vector3 from, Func<BlockManager, Vector3> end,
        string power)
    {
        if (targets.Count == 0) yield break;
        StartClip(GamePlaySounds.instance.match5TrailSound);
        foreach (var target in targets)
            if (target._Candy != null) SendTrail(target, from, end(target), power);
        yield return Wait.Seconds(TrailTime);
    }

    private void SendTrail(BlockManager target, Vector3 from, Vector3 to, string power)
    {
        var colour = Math.Max(target._Candy!.Colour(), 1).ToString(CultureInfo.InvariantCulture);
        var trail = ParticleSpawner.ParticlePool.Spawn("five match trail-" + colour, position: from);
        // The landing does its work without a picture too.
        if (trail == null) trail = new SceneObject("trail") { Position = from };
        trail.GetOrAdd<SlerpTest1>().startAnimation(from, to);
        StartRoutine(butterEndAnim(trail, colour, target, power.Length > 0, power));
    }
}
