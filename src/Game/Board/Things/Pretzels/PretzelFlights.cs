using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Lets each cleared pretzel fly into the jar that needs the fewest (<see cref="PretzelJars"/>).</summary>
public sealed class PretzelFlights : BoardThing
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForBadge = 400;

    /// <summary>The picture of an empty jar. That of a filled one comes from the jar's part "jarFill".</summary>
    private const string EmptyJar = "jar-2";

    /// <summary>Seconds that a pretzel flies, without the delay.</summary>
    internal const float FlightTime = 0.5f;

    /// <summary>Seconds that the next pretzel of this step flies longer, so that all arrive one by one.</summary>
    [PerStep]
    private float delayInStep;

    internal void DelayNext(float seconds) => delayInStep += seconds;

    /// <summary>
    /// A pretzel has been cleared. One with a badge counts for several, which several jars may share.
    /// </summary>
    internal void Feed(SceneObject pretzel)
    {
        if (Board.PretzelJars.PretzelJarsOnBoard.Count == 0)
            return;
        var units = SweetBadge.UnitsOf(pretzel);
        if (units > 1)
            AddPoints(PointsForBadge);
        foreach (var share in CollectorShare.Distribute(units, Board.PretzelJars.PretzelJarsOnBoard, fits: _ => true))
            FeedJar(pretzel, share);
    }

    private void FeedJar(SceneObject pretzel, CollectorShare share)
    {
        const float stagger = 0.05f;
        var jar = share.Collector;
        var time = FlightTime + delayInStep;
        SendPretzel(pretzel, jar, share.UnitsLeft, time);
        DelayNext(stagger);
        jar.SetNumber(NeedPart, share.NeedsAfter);
        if (share.NeedsAfter > 0)
            return;

        // The number goes as the last pretzel lands.
        Destroy(jar.Find(PretzelJars.Glass + "/" + CountPart), time);
        Board.PretzelJars.MarkFull(jar);
    }

    private void SendPretzel(SceneObject from, SceneObject jar, int units, float time)
    {
        OpenLid(jar);
        if (Templates.Load("Prefabs/GamePlay/pretzel")?.Spawn(Object) is not { } pretzel)
            return;
        pretzel.Position = from.ToWorld(Pretzels.PlaceOnCell) with { Z = FlightDepth };
        var behindPretzel = from.Position with { Z = FlightDepth + 0.05f };
        ParticleSpawner.ParticlePool.Spawn("pretzel_collect", position: behindPretzel);
        PlaySound(BoardClips.Instance.PretzelJarOpen, oncePerStep: true);
        PlaySound(BoardClips.Instance.PretzelDestroy, oncePerStep: true);

        var arrival = new FlightArrival(pretzel, jar, units);
        var place = jar.Position with { Z = FlightDepth };
        FlyIntoCollector(pretzel, place, scale: 0.7f, time, delay: 0, () => LandInJar(arrival));
    }

    private static void OpenLid(SceneObject jar)
    {
        var lid = jar.Find(PretzelJars.Glass + "/jar-cap");
        var animator = lid == null ? null : lid.Get<StateAnimator>();
        // Pretzel jars move like honey jars, and their animations are called after these.
        if (animator != null)
            animator.SetBool("Honey_Jar_Up", true);
    }

    /// <param name="arrival">
    /// Its target is the jar. Its count is what the pretzel had left for this jar, which may have needed fewer.
    /// </param>
    private void LandInJar(FlightArrival arrival)
    {
        Destroy(arrival.FlyingCopy);
        PlaySound(BoardClips.Instance.PretzelIntoJar);
        var jar = arrival.Target;
        var glass = jar == null ? null : jar.Find(PretzelJars.Glass);
        if (jar == null || glass == null)
            return;

        if (Board.JarSplashes.TrySplash(jar))
        {
            ShowFilled(glass);
            var inFront = jar.Position - new Vector3(0, 0, 0.05f);
            ParticleSpawner.ParticlePool.Spawn("pretzel_jar_in", position: inFront);
        }

        TriggerAnimation(jar, PretzelJars.Glass, "HoneyJumpIn");
        Board.JarNumbers.Lower(glass.FindText(CountPart), arrival.Count);
    }

    /// <summary>The first pretzel has landed in a jar, which looks filled from now on.</summary>
    private static void ShowFilled(SceneObject glass)
    {
        var picture = glass.Get<BoardSprite>();
        var filled = glass.Find("jarFill");
        if (picture != null && filled != null && picture.Sprite == EmptyJar)
            picture.Sprite = filled.Require<SpriteView>().Sprite;
    }
}
