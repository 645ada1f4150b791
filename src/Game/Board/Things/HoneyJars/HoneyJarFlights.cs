using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows how cleared sweets fly into <see cref="HoneyJars"/>: the lid opens, and honey splashes.</summary>
public sealed class HoneyJarFlights : BoardThing
{
    /// <summary>Of all lids that open in a move, only the first one is heard.</summary>
    [PerMove]
    private bool isLidHeard;

    /// <summary>Lets a small copy of a sweet fly into a jar.</summary>
    /// <param name="units">How many sweets it counts for.</param>
    internal void Send(SceneObject sweet, SceneObject jar, int units)
    {
        // A jar without a number is full already.
        var number = jar.Find(CountPart);
        if (number == null || Board.SweetCopies.Replace(sweet, FlightDepth, themed: true) is not { } copy)
            return;
        var mouth = jar.Position + new Vector3(0, 0.13f, -0.2f);
        copy.GetOrAdd<JarFlight>().StartAnimation(copy.Position, mouth, new FlightArrival(copy, jar, units));
        // Pretzels that are cleared in the same step wait for the honey.
        Board.PretzelFlights.DelayNext(JarFlight.FlightTime);
        OpenLid(jar);
    }

    private void OpenLid(SceneObject jar)
    {
        var lid = jar.Find(HoneyJars.LidOf(jar));
        if (lid == null)
            return;
        var animator = lid.Get<StateAnimator>();
        if (animator != null)
            animator.SetBool("Honey_Jar_Up", true);
        if (isLidHeard)
            return;
        isLidHeard = true;
        PlaySound(GetSound("HoneyCombSounds", "LidOpenSound"));
        PlaySound(GetSound("HoneyCombSounds", "LidCloseSound"), 0.7f);
    }

    /// <summary>A sweet has flown into a jar.</summary>
    internal void Land(FlightArrival arrival)
    {
        var (copy, jar) = (arrival.FlyingCopy, arrival.Target);
        if (jar != null)
        {
            // If the jar has changed its colour meanwhile, no honey splashes.
            var sweet = PieceNames.SweetName(copy == null ? 0 : SweetCopies.ColourOf(copy));
            var isOfItsColour = jar.Find(HoneyJars.FigureNameOf(sweet)) != null;
            if (isOfItsColour && Board.JarSplashes.TrySplash(jar))
                StartRoutine(SplashHoney(jar));
            Board.JarNumbers.Lower(jar.FindText(CountPart), arrival.Count);
        }

        ParticleSpawner.ParticlePool.Despawn(copy);
    }

    private static IEnumerator<Wait> SplashHoney(SceneObject jar)
    {
        const float timeToSplash = 3;
        var splash = AddPart(jar, "GamePlay/honeycomb_in", "honeycomb_in", new Vector3(0, 0.234f, -1));
        yield return Wait.Seconds(timeToSplash);
        if (splash != null)
            Destroy(splash);
    }
}
