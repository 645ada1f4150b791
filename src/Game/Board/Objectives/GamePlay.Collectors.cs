using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Collectors on the board get what they wait for: the one that needs least first. Their need ("hide") falls at once,
/// the number that players see when the small copy lands.
/// </summary>
public partial class GamePlay
{
    private const string Need = "hide";
    private const float FlightDepth = -7.5f;

    /// <summary>Serves collectors as long as there are units; each gets what it needs.</summary>
    /// <param name="all">With what each of them needs; who needs nothing is left out.</param>
    /// <param name="serve">Takes the collector, the units still to place, and what it needs after them.</param>
    private static void Serve<T>(IEnumerable<(T Collector, int Needs)> all, int units, Action<T, int, int> serve)
    {
        var left = units;
        foreach (var (collector, needs) in all.Where(one => one.Needs > 0).OrderBy(one => one.Needs).ToList())
        {
            serve(collector, left, Math.Max(needs - left, 0));
            left -= needs;
            if (left <= 0) return;
        }
    }

    private static IEnumerable<(SceneObject, int)> Needing(List<SceneObject> collectors, Predicate<SceneObject> fits) =>
        collectors.Where(one => one != null && fits(one)).Select(one => (one, one.CountOf(Need) ?? 0));

    // ---- Pretzel jars ----

    private void FeedPretzelJars(SceneObject pretzel)
    {
        if (jarContainer.Count == 0 || completedJar.Contains(pretzel)) return;
        var units = UnitsOf(pretzel);
        if (units > 1) AddScore(400, pretzel.Position, "-1", 0);
        Serve(Needing(jarContainer, _ => true), units, (jar, left, needs) =>
        {
            SendPretzel(pretzel, jar, left);
            jar.SetCount(Need, needs);
            if (needs > 0) return;
            Destroy(jar.Find(PretzelJar + "/" + Number));
            destroyJar.AddOnce(jar);
        });
    }

    private void SendPretzel(SceneObject from, SceneObject jar, int units)
    {
        var cap = jar.Find(PretzelJar + "/jar-cap");
        if (cap != null && cap.Get<StateAnimator>() is var lid && lid != null) lid.SetBool("Honey_Jar_Up", true);
        if (Templates.Load("Prefabs/GamePlay/pretzel")?.Spawn(Object) is not { } pretzel) return;
        pretzel.Position = new Vector3(from.Position.X, from.Position.Y - 0.25f, FlightDepth);
        ParticleSpawner.ParticlePool.Spawn("pretzel_collect", position: pretzel.Position + new Vector3(0, 0, 0.05f));
        if (!pretzelDestroyDone)
        {
            pretzelDestroyDone = true;
            StartClip(GamePlaySounds.instance.pretzelJarOpen);
            StartClip(GamePlaySounds.instance.pretzelDestroy);
        }

        SendInto(pretzel, jar.Position with { Z = FlightDepth }, 0.7f, delayForMixer + 0.5f, 0,
            () => destroyPretzelForJar(new collectCandyComplete(pretzel, jar, null, units)));
        delayForMixer += 0.05f;
    }

    // ---- Honey jars ----

    private void FeedHoneyJars(SceneObject candy)
    {
        if (colorBlastContainer.Count == 0 || completedHoneyComb.Contains(candy)) return;
        Serve(Needing(colorBlastContainer, jar => jar.Colour() == candy.Colour() && StandsInReach(jar)), UnitsOf(candy), (jar, left, needs) =>
        {
            SendIntoJar(candy, jar, left);
            jar.SetCount(Need, needs);
            if (needs > 0) return;
            Destroy(jar.Find(Number));
            if (jar.IsKind(ObjectKind.CollectorJar)) generateColorBlast.AddOnce(jar);
        });
    }

    private bool StandsInReach(SceneObject jar) =>
        returnBlockForCandy(jar) is { _BlockType: >= CellCode.FirstWired and <= CellCode.VacantPlain };

    private void SendIntoJar(SceneObject candy, SceneObject jar, int units)
    {
        var number = jar.Find(Number);
        if (number == null || SmallCopy(candy, FlightDepth, themed: true) is not { } copy) return;
        copy.GetOrAdd<SlerpTest9>().startAnimation(copy.Position, number.Position + new Vector3(0, 0.23f, 0),
            new collectCandyComplete(copy, jar, null, units));
        delayForMixer += 0.5f;
        var lid = jar.Find($"{candy.PlainName()}_Blast/honey_comb_jarTop_anim_f");
        if (lid == null) return;
        if (lid.Get<StateAnimator>() is var animator && animator != null) animator.SetBool("Honey_Jar_Up", true);
        if (!isHCOpen) return;
        isHCOpen = false;
        StartClip(getSound("HoneyCombSounds", "LidOpenSound"));
        StartClip(getSound("HoneyCombSounds", "LidCloseSound"), 0.7f);
    }

    // ---- Shaped honeycombs ----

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

    // ---- Colour diamonds ----

    private void FeedColourDiamonds(SceneObject candy)
    {
        if (colorDiamondContainer.Count == 0) return;
        Serve(Needing(colorDiamondContainer, diamond => diamond.Colour() == candy.Colour()), UnitsOf(candy), (diamond, left, needs) =>
        {
            diamond.SetCount(Need, needs);
            if (SmallCopy(candy, FlightDepth, themed: true) is { } copy)
                SendInto(copy, diamond.Position with { Z = FlightDepth }, 0.7f, 0.5f, 0,
                    () => destroyCandiesForColorDiamond(new collectCandyComplete(copy, diamond.Find("counter"), null, left)));
        });
    }

    // ---- Rings ----

    /// <summary>Each unit goes to the open ring that needs the fewest of the colour.</summary>
    private void FeedRings(SceneObject candy, List<RingggManager> rings)
    {
        if (rings.Count == 0) return;
        for (var units = UnitsOf(candy); units > 0; units--)
            rings.Where(ring => !ring.IsCompleted && ring.colorCountInRing(candy.Colour()) > 0)
                .MinBy(ring => ring.colorCountInRing(candy.Colour()))
                ?.updateColorCountInRing(candy.Colour(), 1, candy, Object);
    }

    // ---- Small copies ----

    private SceneObject? SmallCopy(SceneObject candy, float depth, bool themed)
    {
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1", position: candy.Position with { Z = depth });
        if (copy == null) return null;
        copy.LocalScale = Vector3.One;
        SetPicture(copy, themed ? CandyPicture(candy.Colour()) : BoardObject.CandyName(candy.Colour()));
        return copy;
    }

    private static void SendInto(SceneObject copy, Vector3 place, float scale, float time, float delay, Action land)
    {
        copy.DoScale(scale, time).SetDelay(delay).SetEase(Ease.Linear);
        copy.DoMove(place, time).SetDelay(delay).SetEase(Ease.Linear).OnComplete(land);
    }
}
